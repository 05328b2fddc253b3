// A program of ours that runs beside the game and ends with it, however the game ends; it must stand being killed.
// Start it on the main thread, since it ends with the thread.
#pragma once

#include <filesystem>
#include <string>
#include <vector>

class ChildProgram
{
public:
    ChildProgram(const std::filesystem::path& program, const std::vector<std::string>& arguments);
    ChildProgram(const ChildProgram&) = delete;
    ChildProgram& operator=(const ChildProgram&) = delete;
    // Asks it to end, and waits until it has.
    ~ChildProgram();

    // The next line it prints, without the line's end. Waits for it; empty if the program ends, or was never found.
    std::string ReadLine();

    bool HasEnded();
    int GetProcess() const { return _process; }

private:
    int _process = -1;
    int _output = -1;
};
