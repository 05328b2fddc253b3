// Whether something to eat would do the hero any good now.
#pragma once

#include "game/actors/EntityHealth.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/config/rows/JourneyRows.hpp"
#include "game/contracts/Journey.hpp"
#include "game/contracts/Refusal.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/playerdata/items/ItemInfo.hpp"

inline bool IsAskedToEat(const IPlayerJourney& journey)
{
    const PlayerTaskRow* const task = journey.GetUnfinishedTask();
    return task && task->playerTaskAction == PlayerTaskAction::ConsumeItem;
}

inline bool Heals(const ItemInfo& food)
{
    return food && food.consumable && food.consumable->health > 0;
}

// What only heals is kept until he is hurt, or until his mission is to eat. It is Ok for whatever is no meal.
inline Refusal CanEnjoy(const ItemInfo& food, const TrailhandEntity* hero, const IPlayerJourney& journey)
{
    const bool isForHealth = food.consumable && !food.consumable->statModifier.IsValid();
    if (hero && isForHealth && hero->GetHealth().GetRequiredHealthToHaveMax() <= 0 && !IsAskedToEat(journey))
        return {RefusalReason::Unsuitable, "TOAST_HEALTH_FULL"};
    return {};
}
