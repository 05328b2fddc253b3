// The game, to be played by a Driver.
#pragma once

#include "game/app/ProgramOptions.hpp"
#include "tools/drive/Driver.hpp"

Program MakeDustmere(const ProgramOptions& options);
