#include "engine/platform/DataFolder.hpp"

#include "engine/platform/Files.hpp"

#include <csignal>
#include <cstdlib>
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

namespace fs = std::filesystem;

DataFolder::DataFolder(fs::path path) : _path(std::move(path))
{
    std::signal(SIGXFSZ, SIG_IGN); // a limit on the size of files is a save that fails, not the end
    Files::MakeFolder(_path, FileRights::OwnerOnly);
    _lock = ::open((_path / "lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (_lock >= 0 && ::flock(_lock, LOCK_EX | LOCK_NB) == 0) // the system lets go of it when the program ends
        return;
    ::close(_lock);
    throw std::runtime_error(_path.string() + " is in use by another running program, or cannot be written. "
                                              "Close that one, or choose another folder.");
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
    const auto variable = [](const char* name) -> fs::path {
        const char* value = std::getenv(name);
        return value ? value : "";
    };
    if (const fs::path data = variable("XDG_DATA_HOME"); data.is_absolute())
        return data / productName;
    if (const fs::path home = variable("HOME"); home.is_absolute())
        return home / ".local/share" / productName;
    return fs::temp_directory_path() / productName;
}
