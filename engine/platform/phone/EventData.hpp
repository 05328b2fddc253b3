// What goes with an event of the statistics: values by name, in the order they were added.
#pragma once

#include "engine/base/OrderedMap.hpp"

#include <cstdint>
#include <string>
#include <variant>

// The first is a value that is absent.
using EventValue = std::variant<std::monostate, bool, std::int64_t, double, std::string>;
using EventData = OrderedMap<std::string, EventValue>;

// The same text on every device: "3", "0.25", "True", and nothing for an absent value.
std::string ToText(const EventValue& value);
