// Enums whose names are data: ids, asset addresses, saved keys, choices in templates. One list gives the values, the
// names and the iteration:
//
//     #define CURRENCY_IDS(X) X(None, 0) X(Coins, 160078) X(HardCurrency, 612345)
//     DEFINE_IDS(Currency, CURRENCY_IDS)          // numbers that are saved, never to be changed
//     DEFINE_ENUM(Alignment, Left, Centre, Right) // numbered from 0, for what is never saved by number
//
//     NameOf(Currency::Coins)                     // "Coins"; empty for a number without a member
//     FromName<Currency>("coins")                 // the case of letters does not matter
//     for (const auto& [currency, name] : MembersOf<Currency>())
//
// Both stand outside of classes and namespaces. Looking up allocates nothing.
#pragma once

#include "engine/base/HashSlots.hpp"

#include <array>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

template <class Enum>
struct EnumMember
{
    Enum value;
    std::string_view name;
};

namespace EnumDetail
{
constexpr std::int64_t None = -1;

template <class Enum, std::size_t Count>
constexpr std::int64_t FindNumberOfTwo(const EnumMember<Enum> (&members)[Count])
{
    for (std::size_t i = 0; i < Count; ++i)
        for (std::size_t j = 0; j < i; ++j)
            if (members[i].value == members[j].value)
                return static_cast<std::int64_t>(members[i].value);
    return None;
}

constexpr std::size_t Count(std::string_view list)
{
    std::size_t count = 1;
    for (const char letter : list)
        count += letter == ',';
    return count;
}

template <class Enum, std::size_t Count>
constexpr std::array<EnumMember<Enum>, Count> Split(std::string_view list)
{
    std::array<EnumMember<Enum>, Count> members{};
    for (std::size_t i = 0; i < Count; ++i)
    {
        const std::size_t comma = std::min(list.find(','), list.size());
        members[i] = {static_cast<Enum>(i), list.substr(0, comma)};
        list.remove_prefix(std::min(list.find_first_not_of(", ", comma), list.size()));
    }
    return members;
}
} // namespace EnumDetail

// Filled by the macros below: `members`, an array of EnumMember<Enum>.
template <class Enum>
struct EnumNames;

template <class Enum>
concept NamedEnum = std::is_enum_v<Enum> && requires { EnumNames<Enum>::members; };

#define ENUM_NAMES_VALUE(name, number) name = number,
#define ENUM_NAMES_MEMBER(name, number) {Self::name, #name},
#define DEFINE_IDS(Type, LIST)                                                                                         \
    enum class Type : std::int32_t                                                                                     \
    {                                                                                                                  \
        LIST(ENUM_NAMES_VALUE)                                                                                         \
    };                                                                                                                 \
    template <>                                                                                                        \
    struct EnumNames<Type>                                                                                             \
    {                                                                                                                  \
        using Self = Type;                                                                                             \
        static constexpr EnumMember<Type> members[] = {LIST(ENUM_NAMES_MEMBER)};                                       \
    };                                                                                                                 \
    static_assert(EnumDetail::FindNumberOfTwo(EnumNames<Type>::members) == EnumDetail::None,                           \
                  "two ids of this list have that number: choose another one for the new id")

#define DEFINE_ENUM(Type, ...)                                                                                         \
    enum class Type : std::int32_t                                                                                     \
    {                                                                                                                  \
        __VA_ARGS__                                                                                                    \
    };                                                                                                                 \
    template <>                                                                                                        \
    struct EnumNames<Type>                                                                                             \
    {                                                                                                                  \
        static constexpr auto members = EnumDetail::Split<Type, EnumDetail::Count(#__VA_ARGS__)>(#__VA_ARGS__);        \
    }

// Names and numbers of one enum, whatever its type.
class EnumTable
{
public:
    template <class Enum>
    explicit EnumTable(std::span<const EnumMember<Enum>> members)
    {
        _members.reserve(members.size());
        for (const auto& member : members)
            _members.push_back({static_cast<std::int64_t>(member.value), member.name});
        Index();
    }

    // Empty for a number without a member.
    std::string_view NameOf(std::int64_t value) const;
    std::optional<std::int64_t> Find(std::string_view name) const;
    std::span<const EnumMember<std::int64_t>> GetMembers() const { return _members; }

private:
    void Index();

    std::vector<EnumMember<std::int64_t>> _members;
    HashSlots _byValue;
    HashSlots _byName;
};

template <NamedEnum Enum>
constexpr std::span<const EnumMember<Enum>> MembersOf()
{
    return EnumNames<Enum>::members;
}

template <NamedEnum Enum>
const EnumTable& EnumTableOf()
{
    static const EnumTable table(MembersOf<Enum>());
    return table;
}

template <NamedEnum Enum>
std::string_view NameOf(Enum value)
{
    return EnumTableOf<Enum>().NameOf(static_cast<std::int64_t>(value));
}

// For the log: the name, or the number if it has none.
template <NamedEnum Enum>
std::string TextOf(Enum value)
{
    const std::string_view name = NameOf(value);
    return name.empty() ? std::to_string(static_cast<std::int64_t>(value)) : std::string(name);
}

template <NamedEnum Enum>
std::optional<Enum> FromName(std::string_view name)
{
    const auto value = EnumTableOf<Enum>().Find(name);
    return value ? std::optional(static_cast<Enum>(*value)) : std::nullopt;
}
