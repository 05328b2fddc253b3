/*
 * Converts bytes to Base64, hex, gzip and URL text and back, and reads and writes UTF-8 letter by
 * letter. The URL form of Base64 goes through the plain one, and URL escapes share the hex
 * helpers, so their rules on bad input are kept in one place. Decoders check as they go and give
 * nothing at the first fault, while Utf8::Next replaces a damaged byte and goes on.
 */
#include "engine/base/Encoding.hpp"

#include "engine/base/Text.hpp"

#include <algorithm>
#include <stdexcept>

#include <openssl/evp.h>
#include <zlib.h>

namespace
{
constexpr std::string_view HexDigits = "0123456789ABCDEF";

int FromHexDigit(char digit)
{
    if (digit >= 'a' && digit <= 'f')
        digit = static_cast<char>(digit - 'a' + 'A');
    const std::size_t value = HexDigits.find(digit);
    return value == std::string_view::npos ? -1 : static_cast<int>(value);
}

// Of two digits; -1 if they are none.
int FromHexPair(std::string_view digits)
{
    // Fewer than two characters count as no pair, which is how callers notice a text that breaks
    // off.
    const int high = digits.size() < 2 ? -1 : FromHexDigit(digits[0]);
    const int low = digits.size() < 2 ? -1 : FromHexDigit(digits[1]);
    return high < 0 || low < 0 ? -1 : high * 16 + low;
}

const unsigned char* Bytes(std::string_view text)
{
    return reinterpret_cast<const unsigned char*>(text.data());
}

constexpr int GzipFormat = 15 + 16; // the largest window, and its header
} // namespace

std::string Encoding::ToBase64(std::string_view bytes)
{
    // One byte needs (1 + 2) / 3 * 4 + 1 = 5 places: four letters and the zero, which the returned
    // length leaves out.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0'); // and the zero that is written after it
    const int length =
        EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), Bytes(bytes), static_cast<int>(bytes.size()));
    text.resize(static_cast<std::size_t>(length));
    return text;
}

std::optional<std::string> Encoding::FromBase64(std::string_view text)
{
    const std::size_t end = std::min(text.find('='), text.size());
    const std::size_t padding = text.size() - end;
    // Only one or two = may stand, and only at the end: "ab=c" and "A===" are both refused.
    if (text.size() % 4 != 0 || padding > 2 || text.find_first_not_of('=', end) != std::string_view::npos)
        return std::nullopt;
    std::string bytes(text.size() / 4 * 3, '\0');
    const int length =
        EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()), Bytes(text), static_cast<int>(text.size()));
    // The decoder returns -1 for foreign letters and a smaller length if it skipped white space at
    // the ends; both are refused. For "TQ==" it reports 3 bytes, of which the first is kept.
    if (length != static_cast<int>(bytes.size()))
        return std::nullopt;
    return bytes.substr(0, bytes.size() - padding); // padding became zeros
}

std::string Encoding::ToBase64Url(std::string_view bytes)
{
    std::string text = ToBase64(bytes);
    std::replace(text.begin(), text.end(), '+', '-');
    std::replace(text.begin(), text.end(), '/', '_');
    while (text.ends_with('='))
        text.pop_back();
    return text;
}

std::optional<std::string> Encoding::FromBase64Url(std::string_view text)
{
    std::string plain(text);
    std::replace(plain.begin(), plain.end(), '-', '+');
    std::replace(plain.begin(), plain.end(), '_', '/');
    // "TQ" becomes "TQ==" again. A single letter left over would get three =, which FromBase64
    // refuses.
    while (plain.size() % 4 != 0)
        plain += '=';
    return FromBase64(plain);
}

std::string Encoding::ToHex(std::string_view bytes)
{
    std::string text;
    text.reserve(bytes.size() * 2);
    for (const char byte : bytes)
    {
        // Without the cast a byte from 0x80 up could be negative and index outside of the digits.
        text += HexDigits[static_cast<unsigned char>(byte) >> 4];
        text += HexDigits[static_cast<unsigned char>(byte) & 15];
    }
    return text;
}

std::optional<std::string> Encoding::FromHex(std::string_view text)
{
    std::string bytes;
    // Removing two is within bounds because FromHexPair has refused a shorter rest: "ABC" fails at
    // "C". An empty text gives empty bytes.
    for (; !text.empty(); text.remove_prefix(2))
    {
        const int byte = FromHexPair(text);
        if (byte < 0)
            return std::nullopt;
        bytes += static_cast<char>(byte);
    }
    return bytes;
}

std::string Encoding::Gzip(std::string_view bytes)
{
    z_stream stream{};
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, GzipFormat, 8, Z_DEFAULT_STRATEGY) != Z_OK)
        throw std::bad_alloc();
    std::string packed(deflateBound(&stream, bytes.size()), '\0');
    // zlib declares its input without const but only reads it.
    stream.next_in = const_cast<Bytef*>(Bytes(bytes));
    stream.avail_in = static_cast<uInt>(bytes.size());
    stream.next_out = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_out = static_cast<uInt>(packed.size());
    deflate(&stream, Z_FINISH); // the bound leaves room for all of it
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    return packed;
}

std::optional<std::string> Encoding::Gunzip(std::string_view packed, std::size_t most)
{
    z_stream stream{};
    if (inflateInit2(&stream, GzipFormat) != Z_OK)
        throw std::bad_alloc();
    stream.next_in = const_cast<Bytef*>(Bytes(packed));
    stream.avail_in = static_cast<uInt>(packed.size());

    std::string bytes;
    int state = Z_OK;
    // Stops as soon as the limit is passed, so at most one part too many is held: with most at
    // 20000, a second full part makes 32768 and ends it. Exactly `most` bytes may still reach the
    // end of the stream.
    while (state == Z_OK && bytes.size() <= most)
    {
        char part[16384];
        stream.next_out = reinterpret_cast<Bytef*>(part);
        stream.avail_out = sizeof(part);
        state = inflate(&stream, Z_NO_FLUSH); // an early end makes no progress, which is an error
        bytes.append(part, sizeof(part) - stream.avail_out);
    }
    inflateEnd(&stream);
    return state == Z_STREAM_END && bytes.size() <= most ? std::optional(std::move(bytes)) : std::nullopt;
}

std::string Encoding::ToUrl(std::string_view text)
{
    std::string url;
    for (const char letter : text)
    {
        const char lower = Text::ToLower(letter);
        // Works byte by byte, so a letter of several bytes becomes several escapes; a space
        // becomes %20.
        if ((lower >= 'a' && lower <= 'z') || (letter >= '0' && letter <= '9') ||
            std::string_view("-_.~").find(letter) != std::string_view::npos)
            url += letter;
        else
            (url += '%') += ToHex({&letter, 1});
    }
    return url;
}

std::optional<std::string> Encoding::FromUrl(std::string_view text)
{
    std::string plain;
    for (std::size_t i = 0; i < text.size(); ++i)
    {
        if (text[i] != '%')
        {
            // A plus is read as a space, though ToUrl writes %20 for one and %2B for a real plus.
            plain += text[i] == '+' ? ' ' : text[i];
            continue;
        }
        const int byte = FromHexPair(text.substr(i + 1));
        if (byte < 0)
            return std::nullopt;
        plain += static_cast<char>(byte);
        // The loop's own step passes the third character of the escape.
        i += 2;
    }
    return plain;
}

std::string_view Utf8::WithoutByteOrderMark(std::string_view text)
{
    return text.starts_with(ByteOrderMark) ? text.substr(ByteOrderMark.size()) : text;
}

char32_t Utf8::Next(std::string_view& text)
{
    constexpr char32_t Damaged = 0xFFFD;
    const auto first = static_cast<unsigned char>(text.front());
    // The first byte tells the length. 0 marks what cannot begin a letter: bytes that continue
    // one, 0xC0 and 0xC1, which would only spell ASCII in two bytes, and all from 0xF5 up.
    const std::size_t length = first < 0x80   ? 1
                               : first < 0xC2 ? 0
                               : first < 0xE0 ? 2
                               : first < 0xF0 ? 3
                               : first < 0xF5 ? 4
                                              : 0;
    // The smallest letter that needs each length; anything below it was written longer than
    // necessary and is refused.
    constexpr char32_t Least[] = {0, 0, 0x80, 0x800, 0x10000};

    // Keeps the payload bits of the first byte. For C3 A9 that is 3, and the loop makes 3 << 6 |
    // 0x29 = 0xE9.
    char32_t letter = length <= 1 ? first : first & (0x7F >> length);
    bool isGood = length > 0 && length <= text.size();
    for (std::size_t i = 1; isGood && i < length; ++i)
    {
        const auto byte = static_cast<unsigned char>(text[i]);
        isGood = (byte & 0xC0) == 0x80;
        letter = letter << 6 | (byte & 0x3F);
    }
    isGood = isGood && letter >= Least[length] && letter <= 0x10FFFF && (letter < 0xD800 || letter > 0xDFFF);
    // Taking a single damaged byte keeps the letter after it readable, and lets a loop over the
    // text always come to its end.
    text.remove_prefix(isGood ? length : 1);
    return isGood ? letter : Damaged;
}

void Utf8::Append(std::string& text, char32_t letter)
{
    const std::size_t length = letter < 0x80 ? 1 : letter < 0x800 ? 2 : letter < 0x10000 ? 3 : 4;
    constexpr unsigned Marks[] = {0, 0, 0xC0, 0xE0, 0xF0};
    // U+20AC has length 3: 0xE0 | 2 gives E2, then six bits at a time follow as 82 and AC.
    text += static_cast<char>(Marks[length] | letter >> 6 * (length - 1));
    for (std::size_t left = length - 1; left > 0; --left)
        text += static_cast<char>(0x80 | (letter >> 6 * (left - 1) & 0x3F));
}

bool Utf8::IsValid(std::string_view text)
{
    while (!text.empty())
    {
        const std::size_t before = text.size();
        // A real U+FFFD in the text takes three bytes, so only one that took a single byte means
        // damage.
        if (Next(text) == 0xFFFD && before - text.size() == 1)
            return false;
    }
    return true;
}
