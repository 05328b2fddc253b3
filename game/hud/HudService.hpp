// Knows which groups of the in-game display are hidden: each for as long as anybody hides it (see Hud.hpp). It hides
// the part that would disturb the view itself, shortly after the hero sets off, until shortly after he stops. What has
// nothing to do with a fight leaves the screen for it, and for the whole of a cave or camp.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/base/Reasons.hpp"
#include "game/contracts/Hud.hpp"
#include "game/contracts/Levels.hpp"

#include <map>

class Clocks;
class Config;
class GameplayManagementService;
class TrailhandEntity;
class TrailhandNearEntitiesChecker;

class HudService : public Owner
{
public:
    void Construct();
    void Initialize();
    void Tick();

    bool IsHidden(HUDGroupId group) const;

    // Something was hidden or shown; `animate` as it was asked for.
    Signal<bool> changed;

private:
    void OnHide(const HideHudRequest& request) { request.hold = Hide(request.groupIds, false); }
    Hold Hide(const std::vector<HUDGroupId>& groups, bool animate);

    void OnTrailhandRegistered(TrailhandEntity& trailhand);
    void OnMovementStarted() { SetDisturbingHidden(true); }
    void OnMovementStopped() { SetDisturbingHidden(false); }
    void SetDisturbingHidden(bool isHidden);
    void OnLevelLoaded(const GameLevelLoadedEvent& event);

    Needed<EventManager> _events;
    Needed<DelayedCalls> _calls;
    Needed<GameplayManagementService> _gameplay;
    Needed<const Config> _config;
    Needed<const Clocks> _clocks;
    Needed<const TrailhandNearEntitiesChecker> _nearby;
    std::map<HUDGroupId, Reasons<>> _hidden;
    Hold _hiddenDisturbing;
    DelayedCall _change;
    Hold _hiddenForFight;
    double _fightUntil = 0; // of the game's time
    bool _isInCountry = true;
};
