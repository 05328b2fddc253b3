#include "engine/platform/CrashNotes.hpp"

#include "engine/base/Log.hpp"

#include <cstring>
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

void Report(int signal)
{
    const int out = open(file, O_WRONLY | O_CREAT | O_TRUNC, 0600);
    if (out >= 0)
    {
        Put(out, notes, strnlen(notes, sizeof notes));
        const auto [older, newer] = Log::GetLastLines();
        Put(out, older.data(), older.size());
        Put(out, newer.data(), newer.size());
        close(out);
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
    struct sigaction action = {};
    action.sa_handler = Report;
    action.sa_flags = static_cast<int>(SA_RESETHAND);
    for (const int signal : {SIGSEGV, SIGABRT, SIGFPE, SIGILL, SIGBUS})
        sigaction(signal, &action, nullptr);
}
