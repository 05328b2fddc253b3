#include "engine/sandbox/EventJournal.hpp"

#include "engine/base/Json.hpp"
#include "engine/base/Log.hpp"
#include "engine/platform/Files.hpp"

#include <fstream>
#include <mutex>

namespace
{
constexpr std::size_t DateSize = 10; // "2026-12-23"

std::string ToLineTime(const DateTime& time)
{
    std::string text = time.Truncated({TimeSpan::TicksPerSecond}).WithKind(DateTimeKind::Unspecified).ToText();
    text[DateSize] = ' ';
    return text;
}

// In quotes only where a reader could not tell its end otherwise.
std::string ToLineValue(const EventValue& value)
{
    const std::string text = ToText(value);
    const bool isPlain = text.find_first_of(" \t\r\n\"\\,") == std::string::npos && !text.empty();
    return isPlain ? text : ToJson(text, Dialect::Record);
}
} // namespace

struct EventJournal::Lines
{
    std::filesystem::path file;
    std::mutex pendingMutex;
    std::string pending;
    std::mutex fileMutex;
    bool hasFailed = false;

    // Takes what is there at that moment, so that no thread's lines overtake another's.
    void Append()
    {
        const std::lock_guard lock(fileMutex);
        std::string lines;
        {
            const std::lock_guard pendingLock(pendingMutex);
            lines.swap(pending);
        }
        if (lines.empty())
            return;
        std::error_code ignored; // opening says what is wrong
        std::filesystem::create_directories(file.parent_path(), ignored);
        std::ofstream out(file, std::ios::app | std::ios::binary);
        out << lines << std::flush;
        if (!out && !std::exchange(hasFailed, true))
            Log::Warning("Events are not noted in {}.", file.string());
    }

    void ForgetBefore(const std::string& date)
    {
        const std::lock_guard lock(fileMutex);
        const FileRead read = Files::Read(file);
        std::size_t from = 0;
        while (from < read.content.size() && read.content.compare(from, DateSize, date) < 0)
            from = std::min(read.content.find('\n', from), read.content.size() - 1) + 1;
        if (from == 0)
            return;
        if (const Failure failure = Files::Replace(file, std::string_view(read.content).substr(from)))
            Log::Warning("Old events are not forgotten: {}", *failure);
    }
};

EventJournal::EventJournal(std::filesystem::path file) : _lines(std::make_shared<Lines>())
{
    _lines->file = std::move(file);
}

void EventJournal::Initialize()
{
    const DateTime first = _clocks->GetUtc() - TimeSpan::FromDays(DaysKept);
    _worker->Run(*this, [lines = _lines, date = ToLineTime(first).substr(0, DateSize)] { lines->ForgetBefore(date); })
        .IgnoreErrors();
}

void EventJournal::Tick()
{
    constexpr double SecondsBetweenWrites = 1;
    const double now = _clocks->Get(Clock::Real);
    if (_isWriting || now < _nextWrite)
        return;
    _nextWrite = now + SecondsBetweenWrites;
    {
        const std::lock_guard lock(_lines->pendingMutex);
        _isWriting = !_lines->pending.empty();
    }
    if (_isWriting)
        _worker->Run(*this, [lines = _lines] { lines->Append(); }).Finally(*this, [this] { _isWriting = false; });
}

void EventJournal::OnApplication(ApplicationNotice notice)
{
    if (notice == ApplicationNotice::Pause || notice == ApplicationNotice::Quit)
        Flush();
}

void EventJournal::Write(std::string_view event, const EventData& data)
{
    std::string line = ToLineTime(_clocks->GetUtc()) + "  " + std::string(event);
    for (const char* separator = "  "; const auto& [name, value] : data)
    {
        line += separator + name + ": " + ToLineValue(value);
        separator = ", ";
    }
    const std::lock_guard lock(_lines->pendingMutex);
    _lines->pending += line + "\n";
}

void EventJournal::Flush()
{
    _lines->Append();
}

const std::filesystem::path& EventJournal::GetFile() const
{
    return _lines->file;
}
