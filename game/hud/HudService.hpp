// Knows which groups of the in-game display are hidden: each for as long as anybody hides it (see Hud.hpp). It hides
// the part that would disturb the view itself, shortly after the hero sets off, until shortly after he stops.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/EventManager.hpp"
#include "game/contracts/Hud.hpp"

class GameplayManagementService;
class IConfigService;
class TrailhandEntity;

class HudService : public Owner
{
public:
    void Construct(EventManager& events, DelayedCalls& calls, GameplayManagementService& gameplay,
                   IConfigService& config);
    void Initialize();

    bool IsHidden(HUDGroupId group) const;

    // Something was hidden or shown; `animate` as it was asked for.
    Signal<bool> changed;

private:
    void OnHide(const AddHideHUDGroupReasonEvent& event) { Count(event.groupIds, 1, event.animate); }
    void OnShow(const RemoveHideHUDGroupReasonEvent& event) { Count(event.groupIds, -1, event.animate); }
    void Count(const std::vector<HUDGroupId>& groups, int delta, bool animate);

    void OnTrailhandRegistered(TrailhandEntity& trailhand);
    void OnMovementStarted() { SetDisturbingHidden(true); }
    void OnMovementStopped() { SetDisturbingHidden(false); }
    void SetDisturbingHidden(bool isHidden);

    EventManager* _events = nullptr;
    DelayedCalls* _calls = nullptr;
    GameplayManagementService* _gameplay = nullptr;
    IConfigService* _config = nullptr;
    std::vector<HUDGroupId> _hidden; // once for each reason
    bool _isDisturbingHidden = false;
    DelayedCall _change;
};
