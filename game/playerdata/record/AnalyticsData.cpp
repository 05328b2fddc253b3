#include "game/playerdata/record/AnalyticsData.hpp"

#include "engine/base/Fields.hpp"

#include <cstddef>

void BountySignboardPlayerData::Describe(Fields<BountySignboardPlayerData>& fields)
{
    fields.Add<&BountySignboardPlayerData::biomeId>("BiomeId");
    fields.Add<&BountySignboardPlayerData::itemId>("ItemId");
    fields.Add<&BountySignboardPlayerData::totalTrades>("TotalTrades");
}

void AnalyticsData::Describe(Fields<AnalyticsData>& fields)
{
    fields.Add<&AnalyticsData::bountySignboardPlayerDataList>("BountySignboardPlayerDataList");
    fields.Add<&AnalyticsData::watchedDialogs>("WatchedDialogs");
    for (const auto& [counter, name] : MembersOf<AnalyticsCounter>())
    {
        // The flags stand before the counts of offers.
        if (counter == AnalyticsCounter::horseOfferSeen)
        {
            fields.Add<&AnalyticsData::isHorsePurchased>("isHorsePurchased");
            fields.Add<&AnalyticsData::isSaddlebagPurchased>("isSaddlebagPurchased");
            fields.Add<&AnalyticsData::isMulePurchased>("isMulePurchased");
        }
        Field& field = fields.list.emplace_back(Field{name, &TypeOf<std::int64_t>(), [](void* place) {
                                                          return place;
                                                      }});
        field.baseOffset = static_cast<std::ptrdiff_t>(offsetof(AnalyticsData, counters) +
                                                       static_cast<std::size_t>(counter) * sizeof(std::int64_t));
    }
    fields.Add<&AnalyticsData::isMuleUnlocked>("IsMuleUnlocked");
    fields.Add<&AnalyticsData::timeSpentWithAutoLoot>("TimeSpentWithAutoLoot");
}
