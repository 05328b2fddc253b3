#include "game/core/format/CurrencyFormatter.hpp"

namespace
{
// Thousands, millions, billions, trillions, and then "aa", "ab".
std::string SuffixOf(std::size_t thousands)
{
    constexpr const char* Short[] = {"", "K", "M", "B", "T"};
    if (thousands < std::size(Short))
        return Short[thousands];
    const std::size_t place = thousands - std::size(Short);
    return {static_cast<char>('a' + place / 26), static_cast<char>('a' + place % 26)};
}
} // namespace

std::string ToShortenedCurrency(std::int64_t amount)
{
    const auto magnitude = amount < 0 ? 0 - static_cast<std::uint64_t>(amount) : static_cast<std::uint64_t>(amount);
    std::string text = std::to_string(magnitude);
    const std::size_t thousands = (text.size() - 1) / 3;
    if (thousands > 0)
    {
        const std::size_t whole = text.size() - thousands * 3; // digits before the point
        text.resize(3);
        while (text.size() > whole && text.back() == '0')
            text.pop_back();
        if (text.size() > whole)
            text.insert(whole, 1, '.');
        text += SuffixOf(thousands);
    }
    return amount < 0 ? '-' + text : text;
}

std::string WriteMoney(std::int64_t amount)
{
    constexpr std::int64_t MostWrittenOut = 99'999;
    return amount <= MostWrittenOut ? std::to_string(amount) : ToShortenedCurrency(amount);
}

std::string WritePrice(std::int64_t amount)
{
    constexpr std::int64_t MostInLittleRoom = 9'999;
    const std::string digits = std::to_string(amount);
    const bool isRound = digits.size() > 3 && digits.find_first_not_of('0', 3) == std::string::npos;
    return amount > MostInLittleRoom && isRound ? ToShortenedCurrency(amount) : digits;
}
