// Described values to JSON text and back.
//
//     std::string saved = ToJson(record, Dialect::Record, Layout::Indented);
//
//     Problems problems("cows.json");
//     CowSettings settings;
//     if (!FromJson(text, settings, problems))
//         problems.Log();
#pragma once

#include "engine/base/JsonReader.hpp"
#include "engine/base/JsonWriter.hpp"

std::string ToJson(const ValueType& type, const void* value, Dialect dialect, Layout layout,
                   const FieldContext& context);
bool FromJson(std::string_view text, const ValueType& type, void* value, Problems& problems,
              const FieldContext& context);

template <class T>
std::string ToJson(const T& value, Dialect dialect, Layout layout = Layout::Compact, const FieldContext& context = {})
{
    return ToJson(TypeOf<T>(), &value, dialect, layout, context);
}

// False if anything was an error. What could be read is in `value` all the same.
template <class T>
bool FromJson(std::string_view text, T& value, Problems& problems, const FieldContext& context = {})
{
    return FromJson(text, TypeOf<T>(), &value, problems, context);
}

// A value as it stands in its document, on one line.
std::string ToJson(const JsonValue& json);

// A field whose value is read later, when it is known what it has to be.
struct JsonText
{
    std::string text;

    bool operator==(const JsonText&) const = default;
};
template <>
struct CustomValue<JsonText>
{
    static void Read(JsonText& value, const JsonValue& json, JsonReader&) { value.text = ToJson(json); }
    static void Write(const JsonText& value, JsonWriter& writer) { writer.Json(value.text); }
};
