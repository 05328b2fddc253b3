// A file of commands and of what their answers must say. ScenarioHelp has its lines.
#pragma once

#include "tools/drive/Driver.hpp"

#include <filesystem>
#include <span>

constexpr const char* ScenarioHelp =
    "A scenario is a file of such commands, and of these lines:\n"
    "// TEXT                       a comment\n"
    "begin FILE.json               as the first line: with that record, such as the command `record` prints; its path\n"
    "                              counts from the scenario\n"
    "= objects.0.active true       the last answer has exactly this there\n"
    "> objects.0.x 3               has a number there, and it is larger; or smaller: <\n"
    "! tap Shop                    this command must fail\n"
    "again Gather wood 9           until that text or object is there, but at most 9 times, what stands from here to\n"
    "end                           this line is played; it may fail, since chance decides what comes when\n"
    "warns The login failed        warnings and errors are faults, except for those with such words: they must come\n"
    "restart                       quits and starts again with the same data\n";

// Plays it in a folder of its own. Says each line that went wrong, with its number; true if none did.
bool PlayScenario(const std::filesystem::path& file, const Program& program);

// What a program that is played does once it has read its options: plays those files or, without any, answers the
// commands that come. Gives its exit code.
int Play(const Program& program, std::span<const std::string> scenarios);
