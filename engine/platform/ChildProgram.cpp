#include "engine/platform/ChildProgram.hpp"

#include <cerrno>
#include <csignal>
#include <fcntl.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

ChildProgram::ChildProgram(const std::filesystem::path& program, const std::vector<std::string>& arguments)
{
    std::vector<char*> words{const_cast<char*>(program.c_str())};
    for (const std::string& argument : arguments)
        words.push_back(const_cast<char*>(argument.c_str()));
    words.push_back(nullptr);

    int pipe[2];
    if (::pipe2(pipe, O_CLOEXEC) != 0)
        return;
    const pid_t parent = ::getpid();
    _process = ::fork();
    if (_process == 0)
    {
        // Between fork and exec only such plain calls are safe.
        // If the game is killed this must be gone at once, or the next start finds its files in use.
        ::prctl(PR_SET_PDEATHSIG, SIGKILL);
        ::dup2(pipe[1], STDOUT_FILENO);
        if (::getppid() == parent) // else it ended before the line above
            ::execv(words[0], words.data());
        ::_exit(127);
    }
    ::close(pipe[1]);
    _output = pipe[0];
}

ChildProgram::~ChildProgram()
{
    if (_output >= 0)
        ::close(_output);
    if (_process > 0)
    {
        ::kill(_process, SIGTERM);
        ::waitpid(_process, nullptr, 0);
    }
}

std::string ChildProgram::ReadLine()
{
    std::string line;
    char letter = 0;
    ssize_t size = 0;
    while ((size = ::read(_output, &letter, 1)) == 1 || (size < 0 && errno == EINTR))
    {
        if (size == 1 && letter == '\n')
            return line;
        if (size == 1)
            line += letter;
    }
    return {};
}

bool ChildProgram::HasEnded()
{
    if (_process > 0 && ::waitpid(_process, nullptr, WNOHANG) == _process)
        _process = -1;
    return _process < 0;
}
