// The name of an object template, in a field or as an argument. The content's checker sees to it that there is one. It
// looks up what is written in quotes; a name that was put together from pieces has to say that it is one.
#pragma once

#include "engine/base/CustomValue.hpp"

#include <string>

struct TemplateName
{
    std::string name;

    TemplateName() = default;
    TemplateName(const char* text) : name(text) {}
    explicit TemplateName(std::string text) : name(std::move(text)) {}

    bool operator==(const TemplateName&) const = default;
};

template <>
struct CustomValue<TemplateName>
{
    static void Read(TemplateName& value, const JsonValue& json, JsonReader& reader);
    static void Write(const TemplateName& value, JsonWriter& writer);
};
