#include "game/services/rateme/RateMeService.hpp"

#include "engine/base/EventManager.hpp"
#include "game/actors/GameLevel.hpp"
#include "game/contracts/Experience.hpp"
#include "game/contracts/Levels.hpp"
#include "game/contracts/Popups.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/playerdata/record/WorldData.hpp"
#include "game/progression/LevelProgressionService.hpp"
#include "game/services/rateme/RateMe.hpp"

void RateMeService::Construct()
{
    _events->AddListener<&RateMeService::OnExperienceChanged>(this);
    _events->AddListener<&RateMeService::OnPopupShow>(this);
    _events->AddListener<&RateMeService::OnPopupHidden>(this);
    _events->AddListener<&RateMeService::OnLevelLoaded>(this);
}

void RateMeService::OnExperienceChanged(const ExperienceChangedEvent& event)
{
    if (event.IsLevelUp())
        _rateMe->TriggerEvent("LEVEL_UP");
}

void RateMeService::OnPopupShow(const PopupShowEvent& event)
{
    const auto* const levelUp = std::any_cast<LevelUpPopupPayload>(&event.payload);
    _isHeroLevelUpPopup =
        event.popupId == PopupId::LevelUp && levelUp && levelUp->levelUpData.levelLockType == LevelLockType::Trailhand;
}

void RateMeService::OnPopupHidden(const PopupHiddenEvent& event)
{
    if (event.popupId == PopupId::LevelUp && _isHeroLevelUpPopup)
        TryShow();
}

void RateMeService::OnLevelLoaded(const GameLevelLoadedEvent& event)
{
    auto& visited = _record->visitedBiomeIds;
    const BiomeId biome = event.gameLevel.GetBiomeId();
    if (Contains(visited, biome))
        return;
    visited.push_back(biome);
    _rateMe->TriggerEvent("NEW_BIOME_VISITED");
    TryShow();
}

// A question that could not be asked is in the log, and comes again another time.
void RateMeService::TryShow()
{
    if (_rateMe->CanBeShown())
        (void)_rateMe->TryShowPopup();
}
