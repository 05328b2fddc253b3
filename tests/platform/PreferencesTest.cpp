#include "engine/platform/Preferences.hpp"

#include "tests/support/ByHand.hpp"
#include "tests/support/MainThread.hpp"
#include "tests/support/TemporaryFolder.hpp"
#include "tests/support/TestLog.hpp"

#include <fstream>
#include <gtest/gtest.h>
#include <sys/stat.h>

TEST(Preferences, ValuesAreThereAfterARestart)
{
    const TemporaryFolder folder;
    MainThread mainThread;
    const std::string text = "a \"quoted\" line\nand another: ä";
    {
        ByHand<Preferences> preferences(folder / "preferences.json");
        preferences.Take(mainThread.worker);
        preferences.SetText("Localization/Language", text);
        preferences.SetInteger("coins", 9007199254740993);
        preferences.SetInteger("gone", 1);
        preferences.Delete("gone");
        preferences.Tick();
        mainThread.worker.WaitForAll();
    }
    const Preferences preferences(folder / "preferences.json");
    EXPECT_EQ(preferences.GetText("Localization/Language"), text);
    EXPECT_EQ(preferences.GetInteger("coins"), 9007199254740993);
    EXPECT_FALSE(preferences.Has("gone"));
    EXPECT_EQ(preferences.GetInteger("gone", 7), 7);
    EXPECT_EQ(preferences.GetText("coins", "none"), "none") << "a number is no text";
}

// A write that a slow thread still holds must not put the older state over the newer.
TEST(Preferences, TheNewestStateWinsWhoeverWritesIt)
{
    const TemporaryFolder folder;
    MainThread mainThread;
    ByHand<Preferences> preferences(folder / "preferences.json");
    preferences.Take(mainThread.worker);
    for (int i = 1; i <= 50; ++i)
    {
        preferences.SetInteger("step", i);
        preferences.Tick();
    }
    preferences.SetInteger("step", 51);
    EXPECT_FALSE(preferences.Flush());
    mainThread.worker.WaitForAll();
    EXPECT_EQ(Preferences(folder / "preferences.json").GetInteger("step"), 51);
}

TEST(Preferences, SecretsAreReadableByTheirOwnerOnly)
{
    const TemporaryFolder folder;
    Secrets secrets(folder / "secrets.json");
    for (const char* const token : {"first", "second"})
    {
        secrets.SetText("token", token);
        ASSERT_FALSE(secrets.Flush());
    }
    for (const char* const name : {"secrets.json", "secrets.json.previous"})
    {
        struct stat about = {};
        ASSERT_EQ(::stat((folder / name).c_str(), &about), 0);
        EXPECT_EQ(about.st_mode & 0777, 0600u) << name;
    }
}

TEST(Preferences, AFileThatCannotBeReadIsNotWrittenOver)
{
    ExpectLog("preferences.json");
    const TemporaryFolder folder;
    std::filesystem::create_directory(folder / "preferences.json"); // stands for a disk that fails
    Preferences preferences(folder / "preferences.json");
    preferences.SetInteger("coins", 1);
    EXPECT_EQ(preferences.GetInteger("coins"), 1);
    EXPECT_TRUE(preferences.Flush());
}
