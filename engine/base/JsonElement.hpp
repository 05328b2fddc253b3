// What the readers of JSON share with the parser. Only for .cpp files: it brings the parser's header along.
#pragma once

#include "engine/base/JsonValue.hpp"

#include <bit>

#include <simdjson.h>

using simdjson::dom::element;
using simdjson::dom::element_type;

// A JsonValue is the parser's own value under a name that headers can bear.
static_assert(sizeof(element) == sizeof(JsonValue) && std::is_trivially_copyable_v<element>);
inline element ToElement(const JsonValue& json)
{
    return std::bit_cast<element>(json);
}
inline JsonValue ToValue(const element& json)
{
    return std::bit_cast<JsonValue>(json);
}
