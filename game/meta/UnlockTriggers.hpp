// The game actions that open parts of the game, as the settings name them.
#pragma once

#include "game/config/settings/FeatureSettings.hpp"

#include <array>
#include <string_view>

inline std::array<std::string_view, 15> GetUnlockTriggers(const FeatureSettings& settings)
{
    return {settings.unlockJourneyTrigger,      settings.unlockSprintTrigger,
            settings.unlockNotebookTrigger,     settings.unlockTrailhandSkillsTrigger,
            settings.unlockColdSkillsTrigger,   settings.showDestroyItemsTrigger,
            settings.unlockAutoLootTrigger,     settings.unlockDailyTasksTrigger,
            settings.unlockPopResourcesTrigger, settings.unlockShopTrigger,
            settings.unlockOffersTrigger,       settings.unlockPremiumHorseTrialTrigger,
            settings.unlockMuleTrigger,         settings.openTownGateTrigger,
            settings.unlockMapTrigger};
}
