#include "tools/drive/Scenario.hpp"

#include "engine/base/Json.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Text.hpp"
#include "engine/platform/Files.hpp"
#include "game/playerdata/save/PlayerDataService.hpp"

#include <algorithm>
#include <cstdio>
#include <fstream>
#include <iostream>
#include <mutex>
#include <optional>
#include <unistd.h>
#include <vector>

namespace
{
// The value at "objects.0.x".
JsonValue At(JsonValue value, std::string_view path)
{
    for (const std::string_view part : Text::Split(path, '.'))
    {
        if (!value.Is(JsonKind::List))
        {
            value = value.Find(part);
            continue;
        }
        long long left = Text::ToInteger(part).value_or(-1);
        const JsonValue list = std::exchange(value, JsonValue());
        for (const JsonValue& item : list.GetItems())
            if (left-- == 0)
                value = item;
    }
    return value;
}

std::string Say(const JsonValue& value)
{
    switch (value.GetKind())
    {
    case JsonKind::Missing:
        return "nothing";
    case JsonKind::Bool:
        return value.GetBool() ? "true" : "false";
    case JsonKind::Number:
    {
        std::string text = std::to_string(value.GetNumber());
        text.erase(text.find_last_not_of('0') + 1);
        return text.ends_with('.') ? text.substr(0, text.size() - 1) : text;
    }
    case JsonKind::Text:
        return std::string(value.GetText());
    default:
        return "something else";
    }
}

// What is wrong with the last answer, or nothing.
std::string Check(const std::string& answer, std::string_view expectation)
{
    Problems problems;
    const auto document = JsonDocument::Parse(answer, problems);
    const std::string_view rest = Text::Trim(expectation.substr(1));
    const std::string_view path = rest.substr(0, rest.find(' '));
    const std::string_view wanted = Text::Trim(rest.substr(path.size()));
    const JsonValue value = document ? At(document->GetRoot(), path) : JsonValue();
    const double number = Text::ToNumber(wanted).value_or(0);

    const bool isRight = expectation[0] == '='   ? Say(value) == wanted
                         : expectation[0] == '>' ? value.Is(JsonKind::Number) && value.GetNumber() > number
                                                 : value.Is(JsonKind::Number) && value.GetNumber() < number;
    return isRight ? "" : std::string(path) + " is " + Say(value);
}

bool IsOk(const std::string& answer)
{
    return answer.starts_with("{\"ok\":true");
}

// What is played again and again, from that line on.
struct Again
{
    Again(std::size_t line, const std::string& text)
        : begin(line), until("until " + text.substr(6, text.rfind(' ') - 6) + " 0"),
          left(Text::ToInteger(text.substr(text.rfind(' ') + 1)).value_or(1))
    {}
    std::size_t begin;
    std::string until; // fails as long as it goes on
    long long left;    // times
};

// Puts a record where the game will find it: as the command `record` answers it, or as it is saved.
std::string BeginWith(const std::filesystem::path& file, const std::filesystem::path& data)
{
    const FileRead text = Files::Read(file);
    if (!text.IsFound())
        return file.string() + " cannot be read";
    constexpr std::string_view Answer = "{\"ok\":true,\"record\":";
    std::string_view record = Text::Trim(text.content);
    if (record.starts_with(Answer))
        record = record.substr(Answer.size(), record.size() - Answer.size() - 1);
    return Files::Replace(data / PlayerDataService::FileName, record).value_or("");
}

// Hears what the game warns of while it is played, also from other threads.
class Warnings
{
public:
    Warnings() : _former(Log::SetSink([this](LogLevel level, std::string_view message) { Hear(level, message); })) {}
    Warnings(const Warnings&) = delete;
    Warnings& operator=(const Warnings&) = delete;
    ~Warnings() { Log::SetSink(std::move(_former)); }

    void Expect(std::string words)
    {
        const std::lock_guard lock(_mutex);
        _expected.emplace_back(std::move(words), false);
    }
    // The first that nobody expected since this was last asked, or nothing.
    std::string TakeUnexpected()
    {
        const std::lock_guard lock(_mutex);
        return std::exchange(_unexpected, {});
    }
    // The words that were expected and did not come, or nothing.
    std::string FindMissing()
    {
        const std::lock_guard lock(_mutex);
        const auto missing = std::ranges::find(_expected, false, &Expected::second);
        return missing == _expected.end() ? "" : missing->first;
    }

private:
    using Expected = std::pair<std::string, bool>; // the words, and whether they came

    void Hear(LogLevel level, std::string_view message)
    {
        if (level == LogLevel::Info)
            return;
        const std::lock_guard lock(_mutex);
        const auto found = std::ranges::find_if(
            _expected, [&](const Expected& each) { return message.find(each.first) != std::string_view::npos; });
        if (found != _expected.end())
            found->second = true;
        else if (_unexpected.empty())
            _unexpected = message;
    }

    std::mutex _mutex;
    std::vector<Expected> _expected;
    std::string _unexpected;
    Log::Sink _former;
};
} // namespace

bool PlayScenario(const std::filesystem::path& file, Program program)
{
    std::ifstream in(file);
    if (!in)
    {
        std::fprintf(stderr, "%s cannot be read.\n", file.c_str());
        return false;
    }
    std::vector<std::string> lines;
    for (std::string line; std::getline(in, line);)
        lines.emplace_back(Text::Trim(line));
    const std::filesystem::path data =
        std::filesystem::temp_directory_path() / ("dustmere-scenario-" + std::to_string(getpid()));
    std::filesystem::remove_all(data);
    program.engine.data = data;
    if (!program.engine.seed)
        program.engine.seed = 1;

    bool isRight = true;
    const auto blame = [&](std::size_t line, const std::string& fault) {
        std::fprintf(stderr, "%s:%zu: %s: %s\n", file.c_str(), line + 1, lines[line].c_str(), fault.c_str());
        isRight = false;
    };
    Warnings warnings;
    std::unique_ptr<Driver> driver; // begins with the first command
    std::string answer;
    std::optional<Again> again;
    for (std::size_t i = 0; i < lines.size(); ++i)
    {
        const std::string& line = lines[i];
        if (line.empty() || line.starts_with("//"))
            continue;
        std::string fault;
        if (again && IsOk(driver->Do(again->until)))
        {
            i = static_cast<std::size_t>(std::find(lines.begin() + i, lines.end(), "end") - lines.begin());
            again.reset();
            continue;
        }
        const bool isBegin = line.starts_with("begin ");
        const bool isWarning = line.starts_with("warns ");
        if (!driver && !isBegin && !isWarning)
            driver = std::make_unique<Driver>(program);
        if (isBegin)
            fault = driver ? "the game has begun already"
                           : BeginWith(file.parent_path() / std::string(Text::Trim(line.substr(6))), data);
        else if (isWarning)
            warnings.Expect(line.substr(6));
        else if (line == "restart")
        {
            driver->Do("quit");
            driver.reset();
            driver = std::make_unique<Driver>(program);
        }
        else if (line.starts_with("again "))
            again = Again(i, line);
        else if (line == "end" && again && --again->left > 0)
            i = again->begin;
        else if (line == "end")
            fault = "what was waited for did not come";
        else if (line[0] == '=' || line[0] == '>' || line[0] == '<')
            fault = Check(answer, line);
        else
        {
            const bool mustFail = line[0] == '!';
            answer = driver->Do(line.substr(mustFail ? 1 : 0));
            if (!again && IsOk(answer) == mustFail)
                fault = answer;
        }
        if (!fault.empty())
            blame(i, fault);
        if (const std::string warning = warnings.TakeUnexpected(); !warning.empty())
            blame(i, "warned of: " + warning);
    }
    driver.reset();
    if (const std::string warning = warnings.TakeUnexpected(); !warning.empty())
        blame(lines.size() - 1, "at its end, warned of: " + warning);
    if (const std::string missing = warnings.FindMissing(); !missing.empty())
        blame(lines.size() - 1, "nobody warned of: " + missing);
    std::filesystem::remove_all(data);
    return isRight;
}

int Play(const Program& program, std::span<const std::string> scenarios)
{
    int failed = 0;
    if (!scenarios.empty())
        Log::SetLeastLevel(LogLevel::Warning);
    for (const std::string& file : scenarios)
    {
        const bool isRight = PlayScenario(file, program);
        std::printf("%s %s\n", isRight ? "played" : "FAILED", file.c_str());
        failed += !isRight;
    }
    if (!scenarios.empty())
        return failed ? 1 : 0;

    Driver driver(program);
    for (std::string line; !driver.HasQuit() && std::getline(std::cin, line);)
        std::cout << driver.Do(line) << std::endl;
    if (!driver.HasQuit())
        driver.Do("quit");
    return 0;
}
