// Whether something to eat would do the hero any good now.
#pragma once

#include "game/actors/EntityHealth.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/contracts/Refusal.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/playerdata/items/ItemInfo.hpp"

// What only heals is kept until he is hurt. It is Ok for whatever is no meal.
inline Refusal CanEnjoy(const ItemInfo& food, const TrailhandEntity* hero)
{
    const bool isForHealth = food.consumable && !food.consumable->statModifier.IsValid();
    if (hero && isForHealth && hero->GetHealth().GetRequiredHealthToHaveMax() <= 0)
        return {RefusalReason::Unsuitable, "TOAST_HEALTH_FULL"};
    return {};
}
