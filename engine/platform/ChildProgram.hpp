// A program of ours that runs beside the game and ends with it, however the game ends; it must stand being killed.
// Start it on the main thread, since it ends with the thread.
#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

class ChildProgram
{
public:
    // Arguments can be seen by everybody on the machine; what is secret goes into `input`, which the program reads.
    ChildProgram(const std::filesystem::path& program, const std::vector<std::string>& arguments,
                 std::string_view input = {});
    ChildProgram(const ChildProgram&) = delete;
    ChildProgram& operator=(const ChildProgram&) = delete;
    // Asks it to end, and waits until it has. One that does not listen is ended after two seconds.
    ~ChildProgram();

    // The next line it prints, without the line's end. Waits for it, so many seconds at most; empty if none comes, the
    // program ends, or was never found.
    std::string ReadLine(double longest = 3600);

    bool HasEnded();
    int GetProcess() const { return _process; }

private:
    int _process = -1;
    int _output = -1;
    std::string _begun; // a line whose end has not come yet
};
