// What a player does with the window that the Display draws into, and what the window system knows of it. All of it is
// about the window of this moment.
#pragma once

#include <algorithm>
#include <filesystem>
#include <string>
#include <utility>

namespace Window
{
// In units of the window system.
std::pair<int, int> GetSize();
// Fills the screen, or goes back to its own size.
bool IsFull();
void SetFull(bool isFull);
void SetIcon(const std::filesystem::path& drawing);

// How many of the screen's refreshes each picture stays, so that motion is even. Sixty pictures a second are enough: a
// phone's battery pays for each.
constexpr int GetRefreshesPerPicture(int refreshesPerSecond)
{
    return std::max(1, (refreshesPerSecond + 1) / 60);
}
// Of the screen that it is on, a second.
int GetRefreshRate();
// It may have come to another screen.
void FollowScreen();

// A box with a few words, for whoever started the game without a terminal; waits until it was read. Nothing where there
// is no screen.
void ShowFault(const std::string& title, const std::string& text);
} // namespace Window
