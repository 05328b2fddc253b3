#include "engine/base/EnumNames.hpp"

#include "engine/base/Text.hpp"

#include <cstring>

namespace
{
// Of eight letters at a time, large and small ones alike. Few other signs get mixed up by that.
std::size_t HashOf(std::string_view name)
{
    constexpr std::size_t Step = sizeof(std::uint64_t);
    std::uint64_t hash = name.size();
    const auto take = [&](std::size_t from, std::size_t count) {
        std::uint64_t letters = 0;
        std::memcpy(&letters, name.data() + from, count);
        hash = (hash ^ (letters | 0x2020202020202020ull)) * 0x9E3779B97F4A7C15ull;
        hash ^= hash >> 32;
    };
    for (std::size_t at = 0; at + Step < name.size(); at += Step)
        take(at, Step);
    if (name.size() >= Step)
        take(name.size() - Step, Step);
    else
        take(0, name.size());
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
