// What the readers of JSON share with the parser. Only for .cpp files: it brings the parser's header along.
#pragma once

#include "engine/base/JsonValue.hpp"

#include <array>
#include <bit>

#include <simdjson.h>

using simdjson::dom::element;
using simdjson::dom::element_type;

// By the parser's types, which are letters. A table, since every value is asked and none is like the one before.
inline constexpr auto JsonKinds = [] {
    std::array<JsonKind, 128> kinds;
    kinds.fill(JsonKind::Number);
    const auto set = [&](element_type type, JsonKind kind) {
        kinds[static_cast<unsigned char>(type)] = kind;
    };
    set(element_type::ARRAY, JsonKind::List);
    set(element_type::OBJECT, JsonKind::Object);
    set(element_type::STRING, JsonKind::Text);
    set(element_type::BOOL, JsonKind::Bool);
    set(element_type::NULL_VALUE, JsonKind::Null);
    return kinds;
}();

// A JsonValue is the parser's own value under a name that headers can bear, and its kind. The parser's values and
// iterators alike consist of these two.
struct JsonAccess
{
    const void* document;
    std::size_t place;

    static element ToElement(const JsonValue& json)
    {
        return std::bit_cast<element>(JsonAccess{json._document, json._place});
    }
    static JsonValue ToValue(const element& json)
    {
        const auto access = std::bit_cast<JsonAccess>(json);
        JsonValue value;
        value._document = access.document;
        value._place = access.place;
        value._kind = JsonKinds[static_cast<unsigned char>(json.type())];
        return value;
    }
};
inline element ToElement(const JsonValue& json)
{
    return JsonAccess::ToElement(json);
}
inline JsonValue ToValue(const element& json)
{
    return JsonAccess::ToValue(json);
}
