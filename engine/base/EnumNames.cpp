#include "engine/base/EnumNames.hpp"

#include "engine/base/Text.hpp"

namespace
{
std::size_t HashOf(std::string_view name)
{
    std::uint32_t hash = 2166136261u;
    for (const char letter : name)
        hash = (hash ^ static_cast<unsigned char>(Text::ToLower(letter))) * 16777619u;
    return hash;
}
} // namespace

void EnumTable::Index()
{
    if (_members.empty())
        return;
    _byValue.Add(_members.size() - 1, [&](std::size_t i) { return static_cast<std::size_t>(_members[i].value); });
    _byName.Add(_members.size() - 1, [&](std::size_t i) { return HashOf(_members[i].name); });
}

// Of two names for one number the first is the one that is written.
std::string_view EnumTable::NameOf(std::int64_t value) const
{
    const std::size_t place =
        _byValue.Find(static_cast<std::size_t>(value), [&](std::size_t i) { return _members[i].value == value; });
    return place == HashSlots::None ? std::string_view() : _members[place].name;
}

std::optional<std::int64_t> EnumTable::Find(std::string_view name) const
{
    const std::size_t place =
        _byName.Find(HashOf(name), [&](std::size_t i) { return Text::EqualsIgnoringCase(_members[i].name, name); });
    return place == HashSlots::None ? std::nullopt : std::optional(_members[place].value);
}
