// The number that stands for a text, for names that are compared often (an animator's parameters, shader values). The
// same on every machine and in every run; not for secrets.
#pragma once

#include <cstdint>
#include <string_view>

constexpr std::uint64_t HashOf(std::string_view text)
{
    std::uint64_t hash = 14695981039346656037ull;
    for (const char letter : text)
        hash = (hash ^ static_cast<unsigned char>(letter)) * 1099511628211ull;
    return hash;
}
