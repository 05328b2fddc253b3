// Something that tasks can be about. A task that asks for more than the deed knows is not asked about that.
#pragma once

#include "game/config/rows/JourneyRows.hpp"

#include <optional>
#include <string_view>

struct TaskDeed
{
    PlayerTaskAction action;
    std::int64_t amount = 1; // that happened, or that there is now
    std::optional<BiomeId> biomeId{};
    std::optional<NonPlayerEntityId> creature{};
    std::optional<ItemId> itemId{};
    std::optional<ChestType> chestType{};
    std::optional<BuildingId> buildingId{};
    std::optional<HorseId> horseId{};
    std::optional<SkillId> skillId{};
    std::optional<LevelLockType> levelLockType{};
    std::optional<std::string_view> gameAction{};

    bool Fits(const PlayerTaskRow& task) const;
};
