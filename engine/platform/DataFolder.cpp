#include "engine/platform/DataFolder.hpp"

#include "engine/platform/Files.hpp"

#include <csignal>
#include <cstdlib>
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

namespace fs = std::filesystem;

namespace
{
// A folder in which the system wants such things: named by a variable, or at its usual place below the player's home.
fs::path FindFolder(const char* variable, const char* belowHome, const std::string& productName)
{
    const auto read = [](const char* name) -> fs::path {
        const char* value = std::getenv(name);
        return value ? value : "";
    };
    if (const fs::path folder = read(variable); folder.is_absolute())
        return folder / productName;
    if (const fs::path home = read("HOME"); home.is_absolute())
        return home / belowHome / productName;
    return fs::temp_directory_path() / productName;
}
} // namespace

DataFolder::DataFolder(fs::path path) : _path(std::move(path))
{
    std::signal(SIGXFSZ, SIG_IGN); // a limit on the size of files is a save that fails, not the end
    Files::MakeFolder(_path, FileRights::OwnerOnly);
    _lock = ::open((_path / "lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (_lock < 0)
        throw std::runtime_error("Nothing can be saved in " + _path.string() + ": " +
                                 std::system_category().message(errno) +
                                 ". Make that folder writable, or choose another one with --data.");
    if (::flock(_lock, LOCK_EX | LOCK_NB) == 0) // the system lets go of it when the program ends
        return;
    ::close(_lock);
    throw std::runtime_error("The game is running already, with its saves in " + _path.string() +
                             ". Close that one first.");
}

DataFolder::~DataFolder()
{
    ::close(_lock);
}

bool DataFolder::HasRoom() const
{
    constexpr std::size_t Enough = 1 << 20; // for the record, the balance and a few pictures
    const fs::path probe = _path / "room";
    const bool isWritten = !Files::Replace(probe, std::string(Enough, 'x'));
    return !Files::Remove(probe) && isWritten;
}

fs::path DataFolder::DefaultPath(const std::string& productName)
{
    return FindFolder("XDG_DATA_HOME", ".local/share", productName);
}

fs::path DataFolder::CachePath(const fs::path& data, const std::string& productName)
{
    return data == DefaultPath(productName) ? FindFolder("XDG_CACHE_HOME", ".cache", productName) : data / "cache";
}
