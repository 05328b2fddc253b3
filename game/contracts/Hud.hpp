// Hiding pieces of the in-game display, by groups. A piece shows while nobody hides a group that it is in.
//
//     _hidden = HideHud(events, {HUDGroupId::HUD});      // until it is let go
#pragma once

#include "engine/base/EnumNames.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/base/Hold.hpp"

#include <vector>

// clang-format off
#define HUD_GROUP_IDS(X) \
    X(None, 0) X(Experience, 341044) X(Saddlebag, 885691) X(Notebook, 787845) X(MapButton, 165161) \
    X(CurrencyDisplay, 546163) X(PlayersJourney, 789752) X(Sprint, 154132) X(Interact, 778741) X(Timer, 115841) \
    X(Recipe, 643211) X(Skills, 324861) X(Equipment, 173666) X(PremiumHorseTrialTimer, 657482) \
    X(StatusEffect, 459721) X(Settings, 202965) X(Shop, 888559) X(ShopOfferShortcuts, 322532) \
    X(AutoLoot, 424523) X(WorldMap, 972482) X(DailyTasks, 679271) X(PlayerActionButtons, 245658) \
    X(HUD, 687884) X(HUDWithoutCurrencies, 724764) X(HUDWithoutCurrenciesAndLevels, 674659) \
    X(SaddlebagAndPlayerActionButtons, 512626) X(DisturbingHUD, 867528)
DEFINE_IDS(HUDGroupId, HUD_GROUP_IDS);
// clang-format on

// What HideHud asks for.
struct HideHudRequest
{
    const std::vector<HUDGroupId>& groupIds;
    Hold& hold;
};

// They go at once and come back with their motion.
inline Hold HideHud(EventManager& events, const std::vector<HUDGroupId>& groups)
{
    Hold hold;
    events.Ask(HideHudRequest{groups, hold});
    return hold;
}
