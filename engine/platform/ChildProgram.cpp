#include "engine/platform/ChildProgram.hpp"

#include <algorithm>
#include <cerrno>
#include <chrono>
#include <cmath>
#include <csignal>
#include <fcntl.h>
#include <poll.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>
#include <utility>

ChildProgram::ChildProgram(const std::filesystem::path& program, const std::vector<std::string>& arguments,
                           std::string_view text)
{
    std::vector<char*> words{const_cast<char*>(program.c_str())};
    for (const std::string& argument : arguments)
        words.push_back(const_cast<char*>(argument.c_str()));
    words.push_back(nullptr);

    int output[2], input[2];
    if (::pipe2(output, O_CLOEXEC) != 0)
        return;
    _output = output[0];
    if (::pipe2(input, O_CLOEXEC) != 0)
    {
        ::close(output[1]);
        return;
    }
    const pid_t parent = ::getpid();
    // Unlike fork it does not copy the tables of a game's whole memory, which takes longer than all else here. Between
    // it and exec only such plain calls are safe.
    _process = ::vfork();
    if (_process == 0)
    {
        // If the game is killed this must be gone at once, or the next start finds its files in use.
        ::prctl(PR_SET_PDEATHSIG, SIGKILL);
        ::dup2(input[0], STDIN_FILENO);
        ::dup2(output[1], STDOUT_FILENO);
        if (::getppid() == parent) // else it ended before the line above
            ::execv(words[0], words.data());
        ::_exit(127);
    }
    // A few words fit into the pipe, whether somebody reads them or not; this end of it is still open here.
    [[maybe_unused]] const ssize_t written = ::write(input[1], text.data(), text.size());
    ::close(input[0]);
    ::close(input[1]);
    ::close(output[1]);
}

ChildProgram::~ChildProgram()
{
    if (_output >= 0)
        ::close(_output);
    if (HasEnded())
        return;
    ::kill(_process, SIGTERM);
    for (int look = 0; look < 2000 && !HasEnded(); ++look)
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    if (HasEnded())
        return;
    ::kill(_process, SIGKILL);
    ::waitpid(_process, nullptr, 0);
}

std::string ChildProgram::ReadLine(double longest)
{
    if (_output < 0)
        return {};
    using Clock = std::chrono::steady_clock;
    const auto latest = Clock::now() + std::chrono::duration<double>(longest);
    for (;;)
    {
        const double left = std::max(0.0, std::chrono::duration<double>(latest - Clock::now()).count());
        pollfd waiting{_output, POLLIN, 0};
        const int isReady = ::poll(&waiting, 1, static_cast<int>(std::ceil(left * 1000)));
        if (isReady < 0 && errno == EINTR)
            continue;
        char letter = 0;
        if (isReady != 1 || ::read(_output, &letter, 1) != 1)
            return {};
        if (letter == '\n')
            return std::exchange(_begun, {});
        _begun += letter;
    }
}

bool ChildProgram::HasEnded()
{
    if (_process > 0 && ::waitpid(_process, nullptr, WNOHANG) == _process)
        _process = -1;
    return _process < 0;
}
