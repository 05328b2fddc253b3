// The address of a sprite in a field of a component or table. The checker sees to it that there is one.
#pragma once

#include "engine/base/Fields.hpp"

struct SpriteName
{
    std::string name;

    bool operator==(const SpriteName&) const = default;
};

template <>
struct CustomValue<SpriteName>
{
    static void Read(SpriteName& value, const JsonValue& json, JsonReader& reader);
    static void Write(const SpriteName& value, JsonWriter& writer);
};
