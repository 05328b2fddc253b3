// The points by which the map of the world knows where in a land the hero is.
#pragma once

#include <algorithm>
#include <cctype>
#include <string>

// In levels and on the map they may be written differently: "Prairies Low", "prairieslow".
inline bool IsSameMapPoint(const std::string& one, const std::string& other)
{
    const auto plain = [](std::string name) {
        std::erase(name, ' ');
        std::ranges::transform(name, name.begin(), [](unsigned char c) { return static_cast<char>(std::tolower(c)); });
        return name;
    };
    return !one.empty() && plain(one) == plain(other);
}
