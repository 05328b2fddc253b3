#include "engine/platform/FilesAhead.hpp"

FilesAhead::~FilesAhead()
{
    _isEnding = true;
    if (_thread.joinable())
        _thread.join();
}

void FilesAhead::Begin(std::vector<std::filesystem::path> files)
{
    if (_thread.joinable())
        return;
    _thread = std::thread([this, files = std::move(files)] {
        for (const std::filesystem::path& path : files)
        {
            if (_isEnding)
                return;
            if (FileRead file = Files::Read(path); file.IsFound())
            {
                const std::lock_guard lock(_mutex);
                _contents.emplace(path.string(), std::move(file.content));
            }
        }
    });
}

FileRead FilesAhead::Read(const std::filesystem::path& file)
{
    {
        const std::lock_guard lock(_mutex);
        if (const auto found = _contents.find(file.string()); found != _contents.end())
            return {FileRead::Outcome::Found, found->second, {}};
    }
    return Files::Read(file);
}
