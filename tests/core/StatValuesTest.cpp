#include "game/core/localization/Localization.hpp"
#include "game/ui/StatInfoSettings.hpp"

#include <gtest/gtest.h>

TEST(StatValues, AreWrittenAsThePlayerReadsThem)
{
    const Localization texts(""); // has no text, and gives the key in its place
    using enum InternalStatId;
    struct
    {
        InternalStatId stat;
        float value;
        TrailhandStatAction action;
        const char* text;
    } const cases[] = {
        {HealthMax, 10.5f, TrailhandStatAction::Add, "10"},
        {AttackDamage, 15, TrailhandStatAction::Mult, "15%"},
        {CriticalChance, 0.1f + 0.2f, TrailhandStatAction::Add, "0.3%"},
        {Speed, 3.4f, TrailhandStatAction::Add, "34"},
        {WeaponCooldown, 0.6f, TrailhandStatAction::Add, "0.6TIME_SECOND"},
        {WeaponMagazineSize, 2, TrailhandStatAction::Mult, "2"},
        {DragCapacity, 2.4f, TrailhandStatAction::Add, "24"},
        {TotalSpeedMultiplier, 25, TrailhandStatAction::Add, ""},
    };
    for (const auto& each : cases)
        EXPECT_EQ(GetStatVisualValue(texts, each.stat, each.value, each.action), each.text) << NameOf(each.stat);
}
