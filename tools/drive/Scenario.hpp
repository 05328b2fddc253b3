// A file of commands and of what their answers must say:
//
//     // comments
//     until Rider 5
//     find Rider
//     > objects.0.x 3            the last answer has a number there, and it is larger ("<": smaller)
//     = objects.0.active true    the last answer has exactly this there
//     ! tap Shop                 this command must fail
//     restart                    quits and starts again with the same data
#pragma once

#include "game/app/ProgramOptions.hpp"

// Plays it in a folder of its own. Says each line that went wrong, with its number; true if none did.
bool PlayScenario(const std::filesystem::path& file, ProgramOptions options);
