// A file that is saved again and again while the game runs, off the main thread. Its states are counted: whatever
// threads the saves end up on, an older state never lies over a newer one, and none is written twice.
//
//     file.Save(worker, *this, _changes, ToText()).Catch(*this, …);     // rejected with the reason if it failed
#pragma once

#include "engine/base/Worker.hpp"
#include "engine/platform/Files.hpp"

class SavedFile
{
public:
    explicit SavedFile(std::filesystem::path path, FileRights rights = FileRights::Shared);

    const std::filesystem::path& GetPath() const;

    // As Files::ReadNewest. A file that is there but could not be read is not written over until it can.
    FileRead Read(const std::function<bool(const std::string&)>& accept);

    // After a read that failed: whatever lies there is set aside, and the file begins anew. Gives where it lies.
    std::filesystem::path GiveUp();

    // States count from 1.
    Promise<> Save(Worker& worker, const Owner& owner, std::uint64_t state, std::string text);
    // Blocks until the text is on the disk, after any save that is under way.
    Failure SaveNow(std::uint64_t state, std::string_view text);

private:
    struct Writer;
    std::shared_ptr<Writer> _writer; // outlives this while a thread is writing
};
