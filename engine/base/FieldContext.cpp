/*
 * Finds described classes within the list of one base, by name or by C++ type, and records by name
 * alone; the base must be the very one given to Add, as a base of that base finds nothing.
 */
#include "engine/base/FieldContext.hpp"

#include <algorithm>

// If a name was added twice for one base, the first entry wins.
const DescribedClass* ClassRegistry::Find(const std::type_info& base, std::string_view name) const
{
    if (const auto classes = _byBase.find(base); classes != _byBase.end())
        for (const Entry& entry : classes->second)
            if (entry.described.name == name)
                return &entry.described;
    return nullptr;
}

const DescribedClass* ClassRegistry::Find(const std::type_info& base, const std::type_info& type) const
{
    if (const auto classes = _byBase.find(base); classes != _byBase.end())
        for (const Entry& entry : classes->second)
            if (*entry.type == type)
                return &entry.described;
    return nullptr;
}

const RecordType* ClassRegistry::FindRecord(const std::string& name) const
{
    const auto found = _records.find(name);
    return found == _records.end() ? nullptr : found->second;
}
