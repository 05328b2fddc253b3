// A picture in memory: rows from top to bottom, colours multiplied with their opacity.
#pragma once

#include "engine/render/Vertex.hpp"

#include <string>
#include <vector>

struct Bitmap
{
    int width = 0;
    int height = 0;
    std::vector<ByteColour> pixels;

    Bitmap() = default;
    Bitmap(int w, int h, ByteColour fill = {0, 0, 0, 0})
        : width(w), height(h), pixels(static_cast<std::size_t>(w) * h, fill)
    {}
    ByteColour& At(int x, int y) { return pixels[static_cast<std::size_t>(y) * width + x]; }
    ByteColour At(int x, int y) const { return pixels[static_cast<std::size_t>(y) * width + x]; }
};

// Writes it as PNG. False if the file cannot be written.
bool SavePng(const Bitmap& picture, const std::string& path);
