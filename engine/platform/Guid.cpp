#include "engine/platform/Guid.hpp"

#include <cstdint>
#include <random>

std::string NewGuid()
{
    std::random_device system;
    std::string text = "xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx"; // 4 and y mark it as random
    std::uint32_t bits = 0;
    int left = 0;
    for (char& place : text)
    {
        if (place != 'x' && place != 'y')
            continue;
        if (left == 0)
        {
            bits = system();
            left = 8;
        }
        const std::uint32_t digit = bits & 15;
        place = "0123456789abcdef"[place == 'y' ? 8 | (digit & 3) : digit];
        bits >>= 4;
        --left;
    }
    return text;
}
