#include "engine/platform/phone/EventData.hpp"

#include "engine/base/Json.hpp"

std::string ToText(const EventValue& value)
{
    struct Writer
    {
        std::string operator()(std::monostate) const { return {}; }
        std::string operator()(bool flag) const { return flag ? "True" : "False"; }
        std::string operator()(std::int64_t number) const { return std::to_string(number); }
        std::string operator()(double number) const
        {
            // What began as a float reads as it did there: 3.44, not 3.440000057220459.
            const auto single = static_cast<float>(number);
            return static_cast<double>(single) == number ? ToJson(single, Dialect::Record)
                                                         : ToJson(number, Dialect::Record);
        }
        std::string operator()(const std::string& text) const { return text; }
    };
    return std::visit(Writer(), value);
}
