// Writes sounds as the game reads them: Ogg Vorbis.
#pragma once

#include "tools/sounds/Wave.hpp"

#include <filesystem>
#include <span>
#include <string>

// A stream is cut into pages, so that several can share a file: those of sound and pictures in turn, by their times.
struct OggPage
{
    std::string bytes;
    double seconds = 0; // where it ends
    bool isHeader = false;
};

// One channel or two, of the same length.
std::vector<OggPage> EncodeSound(std::span<const Wave> channels);

// Throws if the file cannot be written.
void WriteOgg(const std::filesystem::path& path, std::span<const OggPage> pages);
