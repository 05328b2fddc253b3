// A file of commands and of what their answers must say:
//
//     // comments
//     until Rider 5
//     find Rider
//     > objects.0.x 3            the last answer has a number there, and it is larger ("<": smaller)
//     = objects.0.active true    the last answer has exactly this there
//     ! tap Shop                 this command must fail
//     again Gather wood 9        until that text or object is there, but at most 9 times, what stands before "end" is
//         ride Cow1              played; it may fail, since chance decides what comes when
//     end
//     warns The login failed     warnings and errors are faults, except for those with such words: they must come
//     begin records/rich.json    as the first line: with that record, such as the command `record` prints
//     restart                    quits and starts again with the same data
#pragma once

#include "tools/drive/Driver.hpp"

#include <filesystem>
#include <span>

// Plays it in a folder of its own. Says each line that went wrong, with its number; true if none did.
bool PlayScenario(const std::filesystem::path& file, const Program& program);

// What a program that is played does once it has read its options: plays those files or, without any, answers the
// commands that come. Gives its exit code.
int Play(const Program& program, std::span<const std::string> scenarios);
