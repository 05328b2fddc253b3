// Something that happened, by the names under which the balance asks for it: game actions and missions have a list of
// their own each. It is raised once, by DeedSources; whoever counts deeds listens to it.
#pragma once

#include "game/config/rows/JourneyRows.hpp"

#include <optional>
#include <string_view>
#include <variant>

struct Deed
{
    GameActionType gameAction = GameActionType::None;
    std::optional<PlayerTaskAction> task{};

    // What it was about: one of the things that tasks can ask for, or anything else by its name.
    std::variant<std::string_view, NonPlayerEntityId, ItemId, ChestType, BuildingId, HorseId, SkillId, LevelLockType>
        about{};
    std::optional<BiomeId> biomeId{}; // unknown: it fits any

    std::int64_t amount = 1;         // that happened
    std::int64_t value = 1;          // that there is of this very thing by now
    std::int64_t total = 0;          // and of all of the kind: game actions that name nothing test that
    bool isForNamedRowsOnly = false; // the other game actions have been asked already

    std::string_view GetName() const;
    bool Fits(const PlayerTaskRow& row) const;
};
