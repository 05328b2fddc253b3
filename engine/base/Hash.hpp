// The number that stands for a text, for names that are compared often (an animator's parameters, shader values). The
// same on every machine and in every run; not for secrets.
#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <span>
#include <string_view>

constexpr std::uint64_t HashOf(std::string_view text)
{
    std::uint64_t hash = 14695981039346656037ull;
    for (const char letter : text)
        hash = (hash ^ static_cast<unsigned char>(letter)) * 1099511628211ull;
    return hash;
}

// For data of this run, a hundred thousand bytes at a time.
inline std::uint64_t HashOf(std::span<const std::byte> data)
{
    return std::hash<std::string_view>()({reinterpret_cast<const char*>(data.data()), data.size()});
}
