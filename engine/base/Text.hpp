// Small deeds on texts. Letters beyond ASCII pass through them untouched.
#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Text
{
constexpr char ToLower(char letter)
{
    return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter - 'A' + 'a') : letter;
}
bool EqualsIgnoringCase(std::string_view a, std::string_view b);

// Without the blanks, tabs and line ends around it.
std::string_view Trim(std::string_view text);

// Keeps empty pieces: "a,,b" has three. An empty text is one empty piece. They point into the text.
std::vector<std::string_view> Split(std::string_view text, char separator);
std::string Join(std::span<const std::string> pieces, std::string_view separator);
std::string Replace(std::string_view text, std::string_view what, std::string_view with);

// The number that the whole text is, in the same form on every machine ("-3", "2.5"), or nothing.
std::optional<long long> ToInteger(std::string_view text);
std::optional<double> ToNumber(std::string_view text);
} // namespace Text
