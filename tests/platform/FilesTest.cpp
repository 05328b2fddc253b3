#include "engine/platform/Files.hpp"

#include "engine/platform/DataFolder.hpp"
#include "tests/support/TemporaryFolder.hpp"
#include "tests/support/TestLog.hpp"

#include <csignal>
#include <fstream>
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

namespace fs = std::filesystem;

namespace
{
// A disk that has no room for files beyond that size.
class FullDisk
{
public:
    explicit FullDisk(rlim_t room)
    {
        std::signal(SIGXFSZ, SIG_IGN);
        ::getrlimit(RLIMIT_FSIZE, &_before);
        const rlimit small{room, _before.rlim_max};
        ::setrlimit(RLIMIT_FSIZE, &small);
    }
    ~FullDisk() { ::setrlimit(RLIMIT_FSIZE, &_before); }

private:
    rlimit _before = {};
};

std::size_t CountFiles(const fs::path& folder)
{
    return static_cast<std::size_t>(std::distance(fs::directory_iterator(folder), fs::directory_iterator()));
}
} // namespace

TEST(Files, AFullDiskLeavesTheOldFileAndIsReported)
{
    const TemporaryFolder folder;
    const auto file = folder / "record";
    ASSERT_FALSE(Files::Replace(file, "old"));
    Failure failure;
    {
        const FullDisk disk(1000);
        failure = Files::Replace(file, std::string(5000, 'x'));
    }
    EXPECT_TRUE(failure);
    EXPECT_EQ(Files::Read(file).content, "old");
    EXPECT_EQ(CountFiles(folder.GetPath()), 1u) << "nothing half written stays behind";
}

TEST(Files, ALimitOnFileSizesIsASaveThatFails)
{
    const TemporaryFolder folder;
    const pid_t game = ::fork();
    if (game == 0)
    {
        std::signal(SIGXFSZ, SIG_DFL); // as a new program has it
        const rlimit small{1000, 1000};
        ::setrlimit(RLIMIT_FSIZE, &small);
        const DataFolder data(folder / "data");
        ::_exit(data.HasRoom() ? 1 : 0);
    }
    int end = -1;
    ::waitpid(game, &end, 0);
    EXPECT_TRUE(WIFEXITED(end) && WEXITSTATUS(end) == 0) << end;
    EXPECT_TRUE(DataFolder(folder / "data").HasRoom());
}

TEST(Files, AKillAtAnyMomentLeavesOneWholeContent)
{
    const TemporaryFolder folder;
    const auto file = folder / "record";
    const std::string contents[] = {std::string(300000, 'a'), std::string(200000, 'b')};
    ASSERT_FALSE(Files::Replace(file, contents[0]));
    for (int round = 0; round < 20; ++round)
    {
        const pid_t writer = ::fork();
        if (writer == 0)
            for (int i = 1;; ++i)
                (void)Files::Replace(file, contents[i % 2]);
        // Watched for a while that differs from round to round, then stopped wherever it is.
        for (int look = 0; look < 40 + 17 * round; ++look)
        {
            const FileRead read = Files::Read(file);
            ASSERT_TRUE(read.content == contents[0] || read.content == contents[1]) << read.content.size();
        }
        ::kill(writer, SIGKILL);
        ::waitpid(writer, nullptr, 0);
        const FileRead read = Files::Read(file);
        ASSERT_TRUE(read.content == contents[0] || read.content == contents[1]) << read.content.size();
    }
}

TEST(Files, AbsentAndUnreadableAreDifferentAnswers)
{
    const TemporaryFolder folder;
    EXPECT_TRUE(Files::Read(folder / "nothing").IsAbsent());
    EXPECT_TRUE(Files::Read(folder / "nothing/below").IsAbsent());
    const FileRead read = Files::Read(folder.GetPath());
    EXPECT_EQ(read.outcome, FileRead::Outcome::Failed);
    EXPECT_NE(read.reason, "");
}

TEST(Files, ADamagedFileIsSetAsideAndTheCopyBeforeItServes)
{
    ExpectLog("record");
    const TemporaryFolder folder;
    const auto file = folder / "record";
    const auto accept = [](const std::string& content) {
        return content.starts_with("good");
    };
    ASSERT_FALSE(Files::Replace(file, "good 1"));
    ASSERT_FALSE(Files::Replace(file, "good 2"));
    EXPECT_EQ(Files::ReadNewest(file, accept).content, "good 2");

    std::ofstream(file) << "noise";
    EXPECT_EQ(Files::ReadNewest(file, accept).content, "good 1");
    EXPECT_EQ(Files::Read(file.string() + ".broken").content, "noise");
    EXPECT_EQ(Files::ReadNewest(file, accept).content, "good 1") << "also at the start after that";

    fs::rename(file.string() + ".previous", folder / "good");
    fs::remove(file.string() + ".broken");
    fs::create_directory(file); // as unreadable as a broken disk
    EXPECT_EQ(Files::ReadNewest(file, accept).outcome, FileRead::Outcome::Failed);
    fs::rename(folder / "good", file.string() + ".previous");
    EXPECT_EQ(Files::ReadNewest(file, accept).content, "good 1");
    EXPECT_TRUE(fs::is_directory(file.string() + ".broken"));
    EXPECT_FALSE(fs::exists(file));

    std::ofstream(file.string() + ".previous") << "noise, too";
    EXPECT_TRUE(Files::ReadNewest(file, accept).IsAbsent());
    EXPECT_EQ(Files::Read(file.string() + ".previous.broken").content, "noise, too");
}

TEST(Files, WhatIsBelowAFolderIsNeverOutsideOfIt)
{
    for (const char* bad : {"", ".", "./", "..", "../data", "levels/../..", "levels/..", "/tmp", "levels/../../data"})
        EXPECT_FALSE(Files::Below("data", bad)) << bad;
    EXPECT_EQ(Files::Below("data", "levels/./two/../one"), "data/levels/one");
}
