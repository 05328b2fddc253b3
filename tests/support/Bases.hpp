// The part of an object that is the class of this name: itself or one of its bases.
#pragma once

#include "engine/base/Scope.hpp"

#include <cxxabi.h>

#include <cstddef>
#include <typeinfo>

// Null if it has none. Classes in namespaces go by their last name.
inline void* FindBase(std::string_view name, void* object, const std::type_info& type)
{
    if (GetLastName(ClassName(type)) == name)
        return object;
    if (const auto* const derived = dynamic_cast<const abi::__si_class_type_info*>(&type))
        return FindBase(name, object, *derived->__base_type);
    const auto* const many = dynamic_cast<const abi::__vmi_class_type_info*>(&type);
    for (unsigned i = 0; many && i < many->__base_count; ++i)
        if (const auto& base = many->__base_info[i]; !base.__is_virtual_p())
            if (void* const found =
                    FindBase(name, static_cast<std::byte*>(object) + base.__offset(), *base.__base_type))
                return found;
    return nullptr;
}
