// The balance of the game as one document: every table of content/config, a file each, under its name, and in every row
// its own key as "id". The game ships it, and the server hands it out.
#pragma once

#include "engine/base/Problems.hpp"

#include <filesystem>
#include <optional>
#include <string>

// Nothing if a table cannot be read; `problems` then says which and why.
std::optional<std::string> JoinBalanceTables(const std::filesystem::path& folder, Problems& problems);
