#include "tests/support/TestLog.hpp"

#include "engine/base/Log.hpp"

#include <gmock/gmock.h>

#include <algorithm>
#include <mutex>
#include <utility>

namespace
{
struct Expected
{
    std::string words;
    bool isNeeded;
    int count = 0;
};
std::mutex mutex; // threads log, too
std::vector<Expected> expected;
std::vector<std::string> said;
std::string expectedOnTerminal;

void Hear(LogLevel level, std::string_view message)
{
    if (level == LogLevel::Info)
        return;
    const std::lock_guard lock(mutex);
    const auto found = std::ranges::find_if(
        expected, [&](const Expected& each) { return message.find(each.words) != std::string_view::npos; });
    if (found == expected.end())
        said.emplace_back(message);
    else
        ++found->count;
}

class LogListener : public testing::EmptyTestEventListener
{
    void OnTestStart(const testing::TestInfo&) override { Log::SetSink(Hear); }
    void OnTestEnd(const testing::TestInfo&) override
    {
        if (const std::string words = std::exchange(expectedOnTerminal, {}); !words.empty())
        {
            EXPECT_THAT(testing::internal::GetCapturedStderr(), testing::HasSubstr(words));
        }
        for (const std::string& message : TakeLog())
            ADD_FAILURE() << "Nobody expected this in the log: " << message;
        const std::lock_guard lock(mutex);
        for (const Expected& each : std::exchange(expected, {}))
            if (each.isNeeded && each.count == 0)
                ADD_FAILURE() << "Nobody said this in the log: " << each.words;
    }
};
} // namespace

void HearLogInTests()
{
    testing::UnitTest::GetInstance()->listeners().Append(new LogListener);
}

void ExpectLog(std::string words)
{
    const std::lock_guard lock(mutex);
    expected.push_back({std::move(words), true});
}

void AllowLog(std::string words)
{
    const std::lock_guard lock(mutex);
    expected.push_back({std::move(words), false});
}

std::vector<std::string> TakeLog()
{
    const std::lock_guard lock(mutex);
    return std::exchange(said, {});
}

void ExpectOnTerminal(std::string words)
{
    expectedOnTerminal = std::move(words);
    testing::internal::CaptureStderr();
}
