#include "engine/platform/SavedFile.hpp"

#include <mutex>

struct SavedFile::Writer
{
    const std::filesystem::path path;
    const FileRights rights;
    std::mutex mutex = {};
    Failure unreadable = {};
    std::uint64_t written = 0;

    Failure Write(std::uint64_t state, std::string_view text)
    {
        const std::lock_guard lock(mutex);
        if (unreadable || state <= written)
            return unreadable;
        Failure failure = Files::Replace(path, text, rights);
        if (!failure)
            written = state;
        return failure;
    }
};

SavedFile::SavedFile(std::filesystem::path path, FileRights rights) : _writer(new Writer{std::move(path), rights}) {}

const std::filesystem::path& SavedFile::GetPath() const
{
    return _writer->path;
}

FileRead SavedFile::Read(const std::function<bool(const std::string&)>& accept)
{
    const std::lock_guard lock(_writer->mutex);
    FileRead read = Files::ReadNewest(_writer->path, accept);
    _writer->unreadable = read.outcome == FileRead::Outcome::Failed ? Failure(read.reason) : Failure();
    return read;
}

std::filesystem::path SavedFile::GiveUp()
{
    const std::lock_guard lock(_writer->mutex);
    const auto previous = Files::SetAside(std::filesystem::path(_writer->path).concat(".previous"));
    const auto newest = Files::SetAside(_writer->path);
    std::error_code error;
    if (!std::filesystem::exists(_writer->path, error))
        _writer->unreadable.reset();
    return newest.empty() ? previous : newest;
}

Promise<> SavedFile::Save(Worker& worker, const Owner& owner, std::uint64_t state, std::string text)
{
    return worker.Run(owner, [writer = _writer, state, text = std::move(text)] {
        if (const Failure failure = writer->Write(state, text))
            throw std::runtime_error(*failure);
    });
}

Failure SavedFile::SaveNow(std::uint64_t state, std::string_view text)
{
    return _writer->Write(state, text);
}
