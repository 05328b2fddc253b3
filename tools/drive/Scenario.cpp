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
    // What is wrong: the first that nobody expected since this was last asked, or nothing.
    std::string TakeUnexpected()
    {
        const std::lock_guard lock(_mutex);
        return _unexpected.empty() ? "" : "nobody expected that it warns: " + std::exchange(_unexpected, {});
    }
    // The same of words that were expected and did not come.
    std::string FindMissing()
    {
        const std::lock_guard lock(_mutex);
        const auto missing = std::ranges::find(_expected, false, &Expected::second);
        return missing == _expected.end() ? "" : "it did not warn: " + missing->first;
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

class ScenarioRun
{
public:
    ScenarioRun(const std::filesystem::path& file, std::vector<std::string> lines, const Program& program)
        : _file(file), _lines(std::move(lines)), _program(program),
          _data(std::filesystem::temp_directory_path() / ("dustmere-scenario-" + std::to_string(getpid())))
    {
        std::filesystem::remove_all(_data);
        _program.engine.data = _data;
        if (!_program.engine.seed)
            _program.engine.seed = 1;
    }
    ~ScenarioRun()
    {
        _driver.reset();
        std::filesystem::remove_all(_data);
    }
    ScenarioRun(const ScenarioRun&) = delete;
    ScenarioRun& operator=(const ScenarioRun&) = delete;

    // True if no line went wrong. Says those that did.
    bool Play()
    {
        for (; _at < _lines.size(); ++_at)
        {
            const std::size_t number = _at + 1;
            const std::string& line = _lines[_at];
            if (line.empty() || line.starts_with("//"))
                continue;
            SayFault(number, line, DoLine(line));
            SayFault(number, line, _warnings.TakeUnexpected());
        }
        _driver.reset();
        SayFault(_lines.size(), "the end", _warnings.TakeUnexpected());
        SayFault(_lines.size(), "the end", _warnings.FindMissing());
        return _isRight;
    }

private:
    void SayFault(std::size_t number, const std::string& line, const std::string& fault)
    {
        if (fault.empty())
            return;
        std::fprintf(stderr, "%s:%zu: %s: %s\n", _file.c_str(), number, line.c_str(), fault.c_str());
        _isRight = false;
    }
    // What went wrong, or nothing.
    std::string DoLine(const std::string& line)
    {
        if (line.starts_with("begin "))
            return _driver ? "the game has begun already"
                           : BeginWith(_file.parent_path() / std::string(Text::Trim(line.substr(6))), _data);
        if (line.starts_with("warns "))
        {
            _warnings.Expect(line.substr(6));
            return "";
        }
        if (!_driver)
            _driver = std::make_unique<Driver>(_program);
        if (_again && IsOk(_driver->Do(_again->until)))
        {
            LeaveLoop();
            return "";
        }
        if (line.starts_with("again "))
            _again = Again(_at, line);
        else if (line == "end")
            return Repeat();
        else if (line == "restart")
            Restart();
        else if (line[0] == '=' || line[0] == '>' || line[0] == '<')
            return Check(_answer, line);
        else
            return DoCommand(line);
        return "";
    }

    void LeaveLoop()
    {
        while (_at < _lines.size() && _lines[_at] != "end")
            ++_at;
        _again.reset();
    }
    std::string Repeat()
    {
        if (!_again || --_again->left <= 0)
            return "what was waited for did not come";
        _at = _again->begin;
        return "";
    }
    void Restart()
    {
        _driver->Do("quit");
        _driver.reset(); // it lets go of the data first
        _driver = std::make_unique<Driver>(_program);
    }
    // Within a loop, commands may fail.
    std::string DoCommand(const std::string& line)
    {
        const bool mustFail = line[0] == '!';
        _answer = _driver->Do(line.substr(mustFail ? 1 : 0));
        return !_again && IsOk(_answer) == mustFail ? _answer : "";
    }

    const std::filesystem::path& _file;
    const std::vector<std::string> _lines;
    std::size_t _at = 0;
    Program _program;
    const std::filesystem::path _data;
    bool _isRight = true;
    Warnings _warnings;
    std::unique_ptr<Driver> _driver; // begins with the first command
    std::string _answer;
    std::optional<Again> _again;
};
} // namespace

bool PlayScenario(const std::filesystem::path& file, const Program& program)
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
    return ScenarioRun(file, std::move(lines), program).Play();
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
