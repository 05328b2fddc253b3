#include "engine/assets/Validation.hpp"

#include <gtest/gtest.h>

DEFINE_ENUM(TestWeather, None, Sun, Rain, Dust);

TEST(Validation, NamesWhatIsMissingAndWhatIsThereTwice)
{
    struct Icon
    {
        TestWeather weather;
        std::string sprite;
    };
    const std::vector<Icon> icons{{TestWeather::Sun, "sun"}, {TestWeather::Sun, "haze"}, {TestWeather::Sun, "sun"}};
    using Faults = std::vector<std::string>;
    EXPECT_EQ(ValidateHasEntryForEach<TestWeather>(icons, &Icon::weather, {TestWeather::None, TestWeather::Dust}),
              Faults{"Missing entry for TestWeather.Rain"});
    EXPECT_EQ(ValidateNoDuplicates(icons, &Icon::weather), Faults(2, "Duplicate entry with identifier: Sun"));
    EXPECT_EQ(ValidateNoDuplicates(icons, &Icon::sprite), Faults{"Duplicate entry with identifier: sun"});
}
