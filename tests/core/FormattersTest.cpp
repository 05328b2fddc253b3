#include "game/core/format/CurrencyFormatter.hpp"

#include <gtest/gtest.h>

TEST(Formatters, ShortenAmountsWithoutRoundingUp)
{
    const std::pair<std::int64_t, const char*> Cases[] = {
        {0, "0"},
        {999, "999"},
        {1000, "1K"},
        {1050, "1.05K"},
        {1500, "1.5K"},
        {1005, "1K"},
        {12000, "12K"},
        {12340, "12.3K"},
        {100999, "100K"},
        {999999, "999K"},
        {1500000, "1.5M"},
        {-1500, "-1.5K"},
        {999'999'999'999'999, "999T"},
        {1'000'000'000'000'000, "1aa"},
        {std::numeric_limits<std::int64_t>::min(), "-9.22ab"},
    };
    for (const auto& [amount, text] : Cases)
        EXPECT_EQ(ToShortenedCurrency(amount), text);
}
