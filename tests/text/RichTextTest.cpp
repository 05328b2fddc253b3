#include "engine/text/RichText.hpp"

#include <gtest/gtest.h>

namespace
{
// Each run as "[colour opacity picture]text", so that a whole text is compared at once.
std::string Show(const RichText& rich)
{
    std::string shown = rich.text.substr(0, rich.runs.empty() ? std::string::npos : rich.runs.front().begin);
    for (std::size_t i = 0; i < rich.runs.size(); ++i)
    {
        const auto& [begin, ink] = rich.runs[i];
        const std::size_t end = i + 1 < rich.runs.size() ? rich.runs[i + 1].begin : rich.text.size();
        shown += '[';
        if (ink.colour)
            shown += std::to_string(std::lround(ink.colour->r * 255)) + ' ' +
                     std::to_string(std::lround(ink.colour->a * 255));
        if (ink.opacity < 1)
            shown += '*' + std::to_string(std::lround(ink.opacity * 255));
        shown += ink.picture + ']' + (ink.picture.empty() ? rich.text.substr(begin, end - begin) : "");
    }
    return shown;
}

TEST(RichText, MarksBecomeInksAndBrokenOnesShowAsTheyStand)
{
    const std::pair<const char*, const char*> cases[] = {
        {"plain < text > 3", "plain < text > 3"},
        {"a <color=#10203080>b</color> c", "a [16 128]b[] c"},
        {"<color=#102030>a<color=#203040>b</color>c</color>d", "[16 255]a[32 255]b[16 255]c[]d"},
        {"<color=red>2</color>/5", "[220 255]2[]/5"},
        {"typ<alpha=#00>ed <color=#102030>text</color>", "typ[*0]ed [16 255*0]text"},
        {"<sprite=\"Coins\" index=0><sprite=\"Coins\" index=0> 20", "[Coins][Coins][] 20"},
        {"<color=#12>a</color> <alpha=#xy> <sprite=\"\" index=0> <color=#102030", "<color=#12>a</color> <alpha=#xy> "
                                                                                  "<sprite=\"\" index=0> "
                                                                                  "<color=#102030"},
        {"<<color=#102030>a", "<[16 255]a"},
    };
    for (const auto& [marked, expected] : cases)
        EXPECT_EQ(Show(RichText::Parse(marked)), expected) << marked;
}
} // namespace
