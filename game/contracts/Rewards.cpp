/*
 * Names the three lists of a RewardCollection, the same three that IsEmpty looks at, so a new list
 * belongs in both.
 */
#include "game/contracts/Rewards.hpp"

#include "engine/base/Fields.hpp"

void RewardCollection::Describe(Fields<RewardCollection>& fields)
{
    fields.Add<&RewardCollection::currencyRewards>("currencyRewards");
    fields.Add<&RewardCollection::itemRewards>("itemRewards");
    fields.Add<&RewardCollection::abstractRewards>("abstractRewards");
}
