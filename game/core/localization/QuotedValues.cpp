#include "game/core/localization/QuotedValues.hpp"

std::vector<std::string> ReadQuotedValues(std::string_view text)
{
    std::vector<std::string> values;
    for (std::size_t start = text.find('"'); start != std::string_view::npos; start = text.find('"', start))
    {
        std::string& value = values.emplace_back();
        for (bool isOpen = true; isOpen;)
        {
            const std::size_t quote = std::min(text.find('"', ++start), text.size());
            value += text.substr(start, quote - start);
            start = std::min(quote + 1, text.size());
            isOpen = start < text.size() && text[start] == '"';
            if (isOpen)
                value += '"';
        }
    }
    return values;
}
