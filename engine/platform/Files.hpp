// Files as the game needs them: read whole, and replaced whole or not at all. A kill, a crash or a full disk at any
// moment leaves the old content where it was.
#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

// Why something did not happen; nothing when it did.
using Failure = std::optional<std::string>;

struct FileRead
{
    // A file that is not there and one that cannot be read are different things: whoever takes the second for the
    // first overwrites what a player owns.
    enum class Outcome
    {
        Found,
        Absent,
        Failed
    };
    Outcome outcome = Outcome::Absent;
    std::string content;
    std::string reason;            // of a failure
    std::filesystem::path aside{}; // where a copy lies now that was no good

    bool IsFound() const { return outcome == Outcome::Found; }
    bool IsAbsent() const { return outcome == Outcome::Absent; }
};

enum class FileRights
{
    Shared,   // as the system's own setting has it
    OwnerOnly // for secrets
};

namespace Files
{
FileRead Read(const std::filesystem::path& path);

// Reads the newest copy that `accept` takes: the file, or else the one before its last replacement. A refused copy is
// set aside, and so is one that could not be read, if the other serves. If both are refused, the answer is Absent.
FileRead ReadNewest(const std::filesystem::path& path, const std::function<bool(const std::string&)>& accept);

// Renames it to NAME.broken, so that no later save destroys what could still be mended by hand. Gives the new name, or
// an empty one if there is nothing or it cannot be done.
std::filesystem::path SetAside(const std::filesystem::path& path);

// With those that are missing above it. What is there stays as it is.
void MakeFolder(const std::filesystem::path& path, FileRights rights);

// Writes beside the file, flushes to the disk and renames over it; the content before stays as NAME.previous. Makes the
// folders it needs. One writer for each file: two at once would share the file beside it.
[[nodiscard]] Failure Replace(const std::filesystem::path& path, std::string_view content,
                              FileRights rights = FileRights::Shared);

// Removes a file and its previous copy; one that is not there is no failure.
[[nodiscard]] Failure Remove(const std::filesystem::path& path);

// The place of `relative` below `root`, or nothing if it would be the root itself or lie outside of it.
std::optional<std::filesystem::path> Below(const std::filesystem::path& root, const std::filesystem::path& relative);
} // namespace Files
