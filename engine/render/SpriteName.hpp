// The address of a sprite, in a field or as an argument. The content's checker sees to it that there is one.
#pragma once

#include "engine/base/Fields.hpp"

struct SpriteName
{
    std::string name;

    bool operator==(const SpriteName&) const = default;
};

using SpriteAddress = std::string_view; // as an argument, which mostly is an id's name

template <>
struct CustomValue<SpriteName>
{
    static void Read(SpriteName& value, const JsonValue& json, JsonReader& reader);
    static void Write(const SpriteName& value, JsonWriter& writer);
};
