/*
 * Turns text into colours, trying the names first and then hex digits, and turns colours back into
 * hex text.
 */
#include "engine/base/Geometry.hpp"

#include <charconv>

namespace
{
constexpr std::pair<std::string_view, std::uint32_t> NamedColours[] = {
    {"red", 0xDC4B3C},  {"orange", 0xF18C3D}, {"yellow", 0xFCC740}, {"green", 0x8FAF48},
    {"blue", 0x42739A}, {"purple", 0x9A62B5}, {"white", 0xFFFFFF},  {"black", 0x000000},
};
} // namespace

std::optional<Colour> ParseColour(std::string_view text)
{
    for (const auto& [name, value] : NamedColours)
        if (text == name)
            return Colour::FromHex(value);
    if (!text.empty() && text.front() == '#')
        text.remove_prefix(1);
    std::uint32_t bits = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), bits, 16);
    // from_chars stops at the first character that is no hex digit, so the end must be checked to
    // refuse "12345G"; the length check refuses "FFF".
    if (error != std::errc() || end != text.data() + text.size() || (text.size() != 6 && text.size() != 8))
        return std::nullopt;
    if (text.size() == 6)
        return Colour::FromHex(bits);
    return Colour::FromHex(bits >> 8, static_cast<float>(bits & 255) / 255);
}

std::string ToText(const Colour& colour)
{
    std::string text = "#";
    for (const float part : {colour.r, colour.g, colour.b, colour.a})
    {
        // Clamped first, so that the two digits suffice: 0.5 gives 127.5, rounded to 128, "80".
        const auto byte = static_cast<unsigned>(std::lround(std::clamp(part, 0.0f, 1.0f) * 255));
        (text += "0123456789ABCDEF"[byte >> 4]) += "0123456789ABCDEF"[byte & 15];
    }
    // The text has all eight digits here, so these two are the opacity and never the blue.
    if (text.ends_with("FF"))
        text.resize(7);
    return text;
}
