#include "engine/platform/CrashNotes.hpp"

#include "engine/base/Log.hpp"

#include <cstring>
#include <execinfo.h>
#include <fcntl.h>
#include <map>
#include <mutex>
#include <signal.h>
#include <unistd.h>

namespace
{
// A program that crashes can do little: what it writes is ready at any time, in memory of its own.
std::mutex mutex;
char notes[4096];
char file[1024];
char farewell[1200];
// A stack that is full is a reason to crash: what reports it has one of its own.
alignas(16) char stack[1 << 16];
std::map<std::string, std::string>& GetAll()
{
    static std::map<std::string, std::string> all;
    return all;
}

void Put(int out, const char* text, std::size_t length)
{
    while (length > 0)
    {
        const ssize_t written = write(out, text, length);
        if (written <= 0)
            return;
        text += written;
        length -= static_cast<std::size_t>(written);
    }
}

void Put(int out, const char* text)
{
    Put(out, text, std::strlen(text));
}

const char* NameOf(int signal)
{
    switch (signal)
    {
    case SIGSEGV:
        return "SIGSEGV";
    case SIGABRT:
        return "SIGABRT";
    case SIGFPE:
        return "SIGFPE";
    case SIGILL:
        return "SIGILL";
    default:
        return "SIGBUS";
    }
}

void Report(int signal)
{
    const int out = open(file, O_WRONLY | O_CREAT | O_TRUNC, 0600);
    if (out >= 0)
    {
        Put(out, "Signal: ");
        Put(out, NameOf(signal));
        Put(out, "\n");
        void* calls[64];
        backtrace_symbols_fd(calls, backtrace(calls, 64), out);
        Put(out, notes, strnlen(notes, sizeof notes));
        const auto [older, newer] = Log::GetLastLines();
        Put(out, older.data(), older.size());
        Put(out, newer.data(), newer.size());
        close(out);
        Put(STDERR_FILENO, farewell);
    }
    raise(signal); // its own way to end is back
}
} // namespace

void CrashNotes::Set(const std::string& name, const std::string& value)
{
    const std::lock_guard lock(mutex);
    GetAll()[name] = value;
    std::string text;
    for (const auto& [key, note] : GetAll())
        text += key + ": " + note + "\n";
    text.resize(std::min(text.size(), sizeof notes - 1));
    std::memcpy(notes, text.c_str(), text.size() + 1);
}

std::string CrashNotes::GetText() const
{
    const std::lock_guard lock(mutex);
    return notes;
}

void CrashNotes::WriteTo(const std::filesystem::path& path)
{
    const std::string name = path.string();
    if (name.size() >= sizeof file)
        return;
    std::memcpy(file, name.c_str(), name.size() + 1);
    const std::string told = "The game has crashed. What is known of it stands in " + name + "\n";
    std::memcpy(farewell, told.c_str(), std::min(told.size() + 1, sizeof farewell - 1));
    void* call = nullptr;
    backtrace(&call, 1); // the first call loads a library, for which it is too late in a crash
    const stack_t own{.ss_sp = stack, .ss_flags = 0, .ss_size = sizeof stack};
    sigaltstack(&own, nullptr);
    struct sigaction action = {};
    action.sa_handler = Report;
    action.sa_flags = static_cast<int>(SA_RESETHAND) | SA_ONSTACK;
    for (const int signal : {SIGSEGV, SIGABRT, SIGFPE, SIGILL, SIGBUS})
        sigaction(signal, &action, nullptr);
}
