#include "engine/platform/Files.hpp"

#include "engine/base/Log.hpp"

#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

namespace fs = std::filesystem;

namespace
{
fs::path WithEnding(const fs::path& path, const char* ending)
{
    return fs::path(path).concat(ending);
}

std::string Describe(const char* deed, const fs::path& path, int error)
{
    return std::string(deed) + " " + path.string() + ": " + std::strerror(error);
}

class OpenFile
{
public:
    OpenFile(const fs::path& path, int flags, mode_t mode = 0) : _handle(::open(path.c_str(), flags | O_CLOEXEC, mode))
    {}
    OpenFile(const OpenFile&) = delete;
    OpenFile& operator=(const OpenFile&) = delete;
    ~OpenFile()
    {
        if (_handle >= 0)
            ::close(_handle);
    }

    bool IsOpen() const { return _handle >= 0; }
    int Handle() const { return _handle; }

    bool WriteAll(std::string_view content) const
    {
        while (!content.empty())
        {
            const ssize_t written = ::write(_handle, content.data(), content.size());
            if (written < 0 && errno != EINTR)
                return false;
            content.remove_prefix(written > 0 ? static_cast<std::size_t>(written) : 0);
        }
        return true;
    }

    bool ReadAll(std::string& content) const
    {
        struct stat about = {};
        if (::fstat(_handle, &about) == 0 && about.st_size > 0)
            content.reserve(static_cast<std::size_t>(about.st_size) + 1);
        char buffer[65536];
        for (;;)
        {
            const ssize_t size = ::read(_handle, buffer, sizeof buffer);
            if (size > 0)
                content.append(buffer, static_cast<std::size_t>(size));
            else if (size == 0)
                return true;
            else if (errno != EINTR)
                return false;
        }
    }

private:
    int _handle;
};

Failure WriteFlushed(const fs::path& path, std::string_view content, FileRights rights)
{
    const OpenFile file(path, O_WRONLY | O_CREAT | O_TRUNC, rights == FileRights::OwnerOnly ? 0600 : 0666);
    if (!file.IsOpen() || !file.WriteAll(content) || ::fsync(file.Handle()) != 0)
        return Describe("could not write", path, errno);
    return {};
}

// The old content keeps its name until the new one takes it; a copy serves where links are not allowed.
void KeepPrevious(const fs::path& path)
{
    const fs::path previous = WithEnding(path, ".previous");
    std::error_code error;
    if (!fs::exists(path, error))
        return;
    fs::remove(previous, error);
    fs::create_hard_link(path, previous, error);
    if (error)
        fs::copy_file(path, previous, fs::copy_options::overwrite_existing, error);
}
} // namespace

FileRead Files::Read(const fs::path& path)
{
    const OpenFile file(path, O_RDONLY);
    if (!file.IsOpen() && (errno == ENOENT || errno == ENOTDIR))
        return {};
    FileRead read;
    if (file.IsOpen() && file.ReadAll(read.content))
        read.outcome = FileRead::Outcome::Found;
    else
        read = {FileRead::Outcome::Failed, {}, Describe("could not read", path, errno)};
    return read;
}

FileRead Files::ReadNewest(const fs::path& path, const std::function<bool(const std::string&)>& accept)
{
    FileRead answer;
    fs::path unreadable, aside;
    for (const fs::path& copy : {path, WithEnding(path, ".previous")})
    {
        FileRead read = Read(copy);
        if (read.outcome == FileRead::Outcome::Failed)
        {
            unreadable = copy;
            answer = std::move(read);
        }
        else if (read.IsFound() && accept(read.content))
        {
            read.aside = unreadable.empty() ? aside : SetAside(unreadable);
            return read;
        }
        else if (read.IsFound())
            aside = SetAside(copy);
    }
    answer.aside = aside;
    return answer;
}

fs::path Files::SetAside(const fs::path& path)
{
    const fs::path aside = WithEnding(path, ".broken");
    std::error_code error;
    fs::rename(path, aside, error);
    if (error)
        return {};
    Log::Error("{} cannot be read or understood. It is kept as {}.", path.string(), aside.string());
    return aside;
}

void Files::MakeFolder(const fs::path& path, FileRights rights)
{
    std::error_code error;
    if (path.empty() || fs::exists(path, error))
        return;
    MakeFolder(path.parent_path(), rights);
    ::mkdir(path.c_str(), rights == FileRights::OwnerOnly ? 0700 : 0777);
}

Failure Files::Replace(const fs::path& path, std::string_view content, FileRights rights)
{
    std::error_code error;
    MakeFolder(path.parent_path(), rights);
    const fs::path beside = WithEnding(path, ".new");
    if (Failure failure = WriteFlushed(beside, content, rights))
    {
        fs::remove(beside, error);
        return failure;
    }
    KeepPrevious(path);
    fs::rename(beside, path, error);
    if (error)
        return Describe("could not replace", path, error.value());

    // The new name itself reaches the disk with its folder.
    const OpenFile folder(path.has_parent_path() ? path.parent_path() : fs::path("."), O_RDONLY | O_DIRECTORY);
    if (folder.IsOpen())
        ::fsync(folder.Handle());
    return {};
}

Failure Files::Remove(const fs::path& path)
{
    for (const fs::path& copy : {WithEnding(path, ".previous"), path})
    {
        std::error_code error;
        fs::remove(copy, error);
        if (error)
            return Describe("could not remove", copy, error.value());
    }
    return {};
}

std::optional<fs::path> Files::Below(const fs::path& root, const fs::path& relative)
{
    const fs::path plain = relative.lexically_normal();
    if (plain.empty() || plain.is_absolute() || *plain.begin() == "." || *plain.begin() == "..")
        return {};
    return root / plain;
}
