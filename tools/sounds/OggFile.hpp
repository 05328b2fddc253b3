// Writes sounds as the game reads them: Ogg Vorbis.
#pragma once

#include "tools/sounds/Wave.hpp"

#include <filesystem>
#include <span>

// One channel or two, of the same length. Throws if the file cannot be written.
void WriteOgg(const std::filesystem::path& path, std::span<const Wave> channels);
