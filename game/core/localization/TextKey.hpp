// The key of a text, in a field of a component or of settings. The content's checker sees to it that there is one.
#pragma once

#include "engine/base/CustomValue.hpp"

#include <set>
#include <string>

struct TextKey
{
    std::string key;

    bool operator==(const TextKey&) const = default;
};

// All keys there are, for those who check: in the context that fields are read with.
struct KnownTextKeys
{
    std::set<std::string, std::less<>> keys;
};

template <>
struct CustomValue<TextKey>
{
    static void Read(TextKey& value, const JsonValue& json, JsonReader& reader);
    static void Write(const TextKey& value, JsonWriter& writer);
};
