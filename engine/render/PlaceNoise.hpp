// Numbers from 0 to 1 that belong to a place: what is strewn there looks the same in each run.
#pragma once

#include <cstdint>

class PlaceNoise
{
public:
    PlaceNoise(int x, int y, int seed)
        : _state(static_cast<std::uint32_t>(x) * 0x9E3779B9u ^ static_cast<std::uint32_t>(y) * 0x85EBCA6Bu ^
                 static_cast<std::uint32_t>(seed) * 0xC2B2AE35u)
    {}
    float Next()
    {
        _state += 0x9E3779B9u;
        std::uint32_t z = _state;
        z = (z ^ z >> 16) * 0x21F0AAADu;
        z = (z ^ z >> 15) * 0x735A2D97u;
        return static_cast<float>((z ^ z >> 15) >> 8) / 16777216.0f;
    }

private:
    std::uint32_t _state;
};
