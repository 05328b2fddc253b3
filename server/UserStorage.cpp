#include "server/UserStorage.hpp"

#include "engine/base/Json.hpp"
#include "engine/base/Log.hpp"
#include "engine/platform/Files.hpp"
#include "server/RequestBody.hpp"

#include <algorithm>

namespace
{
// Letters, digits and - _ . only, so that a name can be nothing but a name; none that begins with a dot.
bool IsPlainName(std::string_view name)
{
    constexpr std::string_view Allowed = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789-_.";
    return !name.empty() && name.size() <= 128 && name.front() != '.' &&
           name.find_first_not_of(Allowed) == std::string_view::npos;
}
} // namespace

void StoredText::Describe(Fields<StoredText>& fields)
{
    fields.Add<&StoredText::data>("Data");
    fields.Add<&StoredText::readPermission>("ReadPermission", AtLeast(0), AtMost(2));
    fields.Add<&StoredText::writePermission>("WritePermission", AtLeast(0), AtMost(1));
}

std::optional<std::string> UserStorage::Read(const std::string& reader, const std::string& owner,
                                             const std::string& path) const
{
    const auto stored = Load(FileOf(owner, path));
    if (!stored || stored->readPermission < (reader == owner ? 1 : 2))
        return {};
    return stored->data;
}

void UserStorage::Write(const std::string& owner, const std::string& path, const StoredText& text)
{
    const auto file = FileOf(owner, path);
    if (const auto old = Load(file); old && old->writePermission == 0)
        throw RequestError{ErrorCode::PermissionDenied, "This path cannot be written."};
    if (const Failure failure = Files::Replace(file, ToJson(text, Dialect::Record), FileRights::OwnerOnly))
    {
        Log::Error("A player's data is not saved: {}", *failure);
        throw RequestError{ErrorCode::Internal, "The server cannot save."};
    }
}

bool UserStorage::Delete(const std::string& owner, const std::string& path)
{
    const auto file = FileOf(owner, path);
    const auto old = Load(file);
    return old && old->writePermission != 0 && !Files::Remove(file);
}

std::filesystem::path UserStorage::FileOf(const std::string& owner, const std::string& path) const
{
    const auto slash = path.find('/');
    const std::string collection = path.substr(0, slash);
    const std::string key = slash == std::string::npos ? "" : path.substr(slash + 1);
    if (!IsPlainName(owner) || !IsPlainName(collection) || !IsPlainName(key))
        throw RequestError{ErrorCode::InvalidArgument, "The path must be a collection, a slash and a key."};
    return _folder / owner / collection / (key + ".json");
}

std::optional<StoredText> UserStorage::Load(const std::filesystem::path& file) const
{
    StoredText stored;
    const FileRead read = Files::ReadNewest(file, [&](const std::string& text) {
        Problems problems(file.string());
        stored = {};
        return FromJson(text, stored, problems);
    });
    // Never "absent": a client would put a new record over the one that is still there.
    if (read.outcome == FileRead::Outcome::Failed)
    {
        Log::Error("A player's data cannot be read: {}", read.reason);
        throw RequestError{ErrorCode::Internal, "The server cannot read this."};
    }
    return read.IsFound() ? std::optional(std::move(stored)) : std::nullopt;
}
