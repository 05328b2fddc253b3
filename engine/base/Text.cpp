#include "engine/base/Text.hpp"

#include <algorithm>
#include <charconv>

namespace
{
template <class Number>
std::optional<Number> Parse(std::string_view text)
{
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size())
        return std::nullopt;
    return number;
}
} // namespace

bool Text::EqualsIgnoringCase(std::string_view a, std::string_view b)
{
    const auto isSame = [](char x, char y) {
        return ToLower(x) == ToLower(y);
    };
    return a.size() == b.size() && (a == b || std::equal(a.begin(), a.end(), b.begin(), isSame));
}

std::string_view Text::Trim(std::string_view text)
{
    constexpr std::string_view Blanks = " \t\r\n";
    const std::size_t first = text.find_first_not_of(Blanks);
    if (first == std::string_view::npos)
        return {};
    return text.substr(first, text.find_last_not_of(Blanks) - first + 1);
}

std::vector<std::string_view> Text::Split(std::string_view text, char separator)
{
    std::vector<std::string_view> pieces;
    for (;;)
    {
        const std::size_t end = text.find(separator);
        pieces.push_back(text.substr(0, end));
        if (end == std::string_view::npos)
            return pieces;
        text.remove_prefix(end + 1);
    }
}

std::string Text::Join(std::span<const std::string> pieces, std::string_view separator)
{
    std::string joined;
    for (std::size_t i = 0; i < pieces.size(); ++i)
        (joined += i ? separator : std::string_view()) += pieces[i];
    return joined;
}

std::string Text::Replace(std::string_view text, std::string_view what, std::string_view with)
{
    std::string replaced;
    while (!what.empty())
    {
        const std::size_t place = text.find(what);
        if (place == std::string_view::npos)
            break;
        (replaced += text.substr(0, place)) += with;
        text.remove_prefix(place + what.size());
    }
    return replaced += text;
}

std::optional<long long> Text::ToInteger(std::string_view text)
{
    return Parse<long long>(text);
}

std::optional<double> Text::ToNumber(std::string_view text)
{
    return Parse<double>(text);
}
