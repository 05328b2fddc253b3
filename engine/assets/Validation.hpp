// Checks that many settings need in their Validate. Each gives a text for every fault, and stops at none.
//
//     return ValidateHasEntryForEach<StatusEffect>(icons, &Icon::effect, {StatusEffect::None});
#pragma once

#include "engine/base/EnumNames.hpp"
#include "engine/base/OrderedMap.hpp"
#include "engine/base/Scope.hpp"

#include <functional>
#include <set>

// `getId` is a member or a function of an entry.
template <NamedEnum Id, class List, class GetId>
std::vector<std::string> ValidateHasEntryForEach(const List& entries, GetId getId, const std::set<Id>& except = {})
{
    std::set<Id> found = except;
    for (const auto& entry : entries)
        found.insert(std::invoke(getId, entry));
    std::vector<std::string> faults;
    for (const auto& [id, name] : MembersOf<Id>())
        if (found.insert(id).second)
            faults.push_back("Missing entry for " + ClassName(typeid(Id)) + "." + std::string(name));
    return faults;
}

// The same for a map by ids, whose None stands for nothing.
template <NamedEnum Id, class Value>
std::vector<std::string> ValidateHasEntryForEach(const OrderedMap<Id, Value>& entries)
{
    return ValidateHasEntryForEach<Id>(entries, [](const auto& entry) { return entry.first; }, {Id::None});
}

template <class List, class GetId>
std::vector<std::string> ValidateNoDuplicates(const List& entries, GetId getId)
{
    std::vector<std::string> faults;
    std::set<std::decay_t<std::invoke_result_t<GetId, decltype(*std::begin(entries))>>> seen;
    for (const auto& entry : entries)
    {
        const auto& id = std::invoke(getId, entry);
        if (seen.insert(id).second)
            continue;
        if constexpr (std::is_enum_v<std::decay_t<decltype(id)>>)
            faults.push_back("Duplicate entry with identifier: " + std::string(NameOf(id)));
        else
            faults.push_back("Duplicate entry with identifier: " + std::string(id));
    }
    return faults;
}
