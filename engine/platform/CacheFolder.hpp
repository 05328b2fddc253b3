// Where a program of this name keeps what can be made anew: painted pictures, compiled shaders. Whoever chose a data
// folder of his own finds it there, too.
#pragma once

#include <filesystem>
#include <string>

std::filesystem::path FindCacheFolder(const std::filesystem::path& data, const std::string& productName);
