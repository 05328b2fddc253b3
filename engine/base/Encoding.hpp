// Bytes as text and text as bytes, for what travels to the server and into files. What cannot be decoded gives nothing.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Encoding
{
std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);
// With - and _ in place of + and /, and without the = at the end; both forms are read.
std::string ToBase64Url(std::string_view bytes);
std::optional<std::string> FromBase64Url(std::string_view text);

std::string ToHex(std::string_view bytes);
std::optional<std::string> FromHex(std::string_view text);

std::string Gzip(std::string_view bytes);
// Nothing if it is damaged, or unpacks to more than `most` bytes.
std::optional<std::string> Gunzip(std::string_view packed, std::size_t most = 256 << 20);

// Everything but letters, digits and -_.~ becomes %XX.
std::string ToUrl(std::string_view text);
std::optional<std::string> FromUrl(std::string_view text);
} // namespace Encoding

// Texts of the game are UTF-8.
namespace Utf8
{
constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";
std::string_view WithoutByteOrderMark(std::string_view text);

// Takes the first letter off a text that is not empty. A damaged one gives U+FFFD and takes one byte.
char32_t Next(std::string_view& text);
void Append(std::string& text, char32_t letter);
bool IsValid(std::string_view text);
} // namespace Utf8
