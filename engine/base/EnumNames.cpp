#include "engine/base/EnumNames.hpp"

#include "engine/base/Text.hpp"

#include <bit>

namespace
{
std::size_t HashOf(std::int64_t value)
{
    return static_cast<std::size_t>(static_cast<std::uint64_t>(value) * 0x9E3779B97F4A7C15ull >> 32);
}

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
    const std::size_t slots = std::bit_ceil(_members.size() * 2 + 1);
    _byValue.assign(slots, 0);
    _byName.assign(slots, 0);
    for (std::uint32_t i = 0; i < _members.size(); ++i)
    {
        // Of two names for one number the first is the one that is written.
        std::size_t slot = HashOf(_members[i].value) & (slots - 1);
        while (_byValue[slot] && _members[_byValue[slot] - 1].value != _members[i].value)
            slot = (slot + 1) & (slots - 1);
        if (!_byValue[slot])
            _byValue[slot] = i + 1;

        slot = HashOf(_members[i].name) & (slots - 1);
        while (_byName[slot])
            slot = (slot + 1) & (slots - 1);
        _byName[slot] = i + 1;
    }
}

std::string_view EnumTable::NameOf(std::int64_t value) const
{
    const std::size_t mask = _byValue.size() - 1;
    for (std::size_t slot = HashOf(value) & mask; _byValue[slot]; slot = (slot + 1) & mask)
        if (const auto& member = _members[_byValue[slot] - 1]; member.value == value)
            return member.name;
    return {};
}

std::optional<std::int64_t> EnumTable::Find(std::string_view name) const
{
    const std::size_t mask = _byName.size() - 1;
    for (std::size_t slot = HashOf(name) & mask; _byName[slot]; slot = (slot + 1) & mask)
        if (const auto& member = _members[_byName[slot] - 1]; Text::EqualsIgnoringCase(member.name, name))
            return member.value;
    return std::nullopt;
}
