// "4 → 7": what something is, and what its next level would make of it.
#pragma once

#include <string>

// Nothing but `now` where that stays, or where there is no next.
std::string FormatChange(const std::string& now, const std::string& next);
