// The names that a game action's row asks for, field by field, in the order in which they count. Empty ones are left
// out.
#pragma once

#include "game/config/rows/JourneyRows.hpp"

#include <span>

inline std::vector<std::span<const std::string>> GetFilters(const GameActionRow& row)
{
    std::vector<std::span<const std::string>> filters;
    const auto addText = [&](const std::string& id) {
        if (!id.empty())
            filters.emplace_back(&id, 1);
    };
    const auto addList = [&](const std::vector<std::string>& ids) {
        if (!ids.empty())
            filters.emplace_back(ids);
    };
    addText(row.levelName);
    addText(row.journeyMissionId);
    addText(row.tutorialStepId);
    addList(row.itemIds);
    addList(row.nonPlayerEntityIds);
    addText(row.entityTypeId);
    addText(row.gameActionTriggerId);
    addText(row.dialogId);
    addList(row.buildingIds);
    addText(row.statusEffect);
    addText(row.abstractRewardId);
    addText(row.purchaseId);
    addText(row.skillId);
    addText(row.skillPopupTabId);
    addText(row.caveId);
    addText(row.chestTypeId);
    addText(row.currencyId);
    addText(row.itemType);
    return filters;
}
