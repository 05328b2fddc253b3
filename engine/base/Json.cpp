#include "engine/base/Json.hpp"

#include "engine/base/JsonElement.hpp"

std::string ToJson(const ValueType& type, const void* value, Dialect dialect, Layout layout,
                   const FieldContext& context)
{
    std::string out;
    JsonWriter(out, dialect, layout, context).Write(type, value);
    return out;
}

bool FromJson(std::string_view text, const ValueType& type, void* value, Problems& problems,
              const FieldContext& context)
{
    const auto document = JsonDocument::Parse(text, problems);
    return document && JsonReader(*document, problems, context).Read(type, value, document->GetRoot());
}

std::string ToJson(const JsonValue& json)
{
    return simdjson::minify(ToElement(json));
}
