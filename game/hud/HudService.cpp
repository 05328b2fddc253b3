#include "game/hud/HudService.hpp"

#include "game/actors/GameplayManagementService.hpp"
#include "game/config/IConfigService.hpp"
#include "game/config/settings/HudSettings.hpp"
#include "game/hero/TrailhandEntity.hpp"

void HudService::Construct(EventManager& events, DelayedCalls& calls, GameplayManagementService& gameplay,
                           IConfigService& config)
{
    _events = &events;
    _calls = &calls;
    _gameplay = &gameplay;
    _config = &config;
    // Services hide what is theirs when they begin, some of them before this one.
    events.AddListener<&HudService::OnHide>(this);
    events.AddListener<&HudService::OnShow>(this);
}

void HudService::Initialize()
{
    _gameplay->trailhandEntityRegistered.AddListener<&HudService::OnTrailhandRegistered>(this);
}

bool HudService::IsHidden(HUDGroupId group) const
{
    return std::find(_hidden.begin(), _hidden.end(), group) != _hidden.end();
}

void HudService::Count(const std::vector<HUDGroupId>& groups, int delta, bool animate)
{
    for (const HUDGroupId group : groups)
        if (delta > 0)
            _hidden.push_back(group);
        else if (const auto found = std::find(_hidden.begin(), _hidden.end(), group); found != _hidden.end())
            _hidden.erase(found);
    changed.Notify(animate);
}

// --- what would disturb the view

void HudService::OnTrailhandRegistered(TrailhandEntity& trailhand)
{
    trailhand.GetMovement().movementStarted.AddListener<&HudService::OnMovementStarted>(this);
    trailhand.GetMovement().movementStopped.AddListener<&HudService::OnMovementStopped>(this);
    SetDisturbingHidden(false); // he stands
}

// A change of mind within the delay takes the call back.
void HudService::SetDisturbingHidden(bool isHidden)
{
    _change.Cancel();
    if (isHidden == _isDisturbingHidden)
        return;
    const auto& settings = _config->GetConfig().hudSettings;
    const float delay = isHidden ? settings.secondsToHideDisturbingHud : settings.secondsToShowDisturbingHud;
    _change = _calls->In(*this, Clock::Game, delay, [this, isHidden] {
        _isDisturbingHidden = isHidden;
        if (isHidden)
            _events->Raise(AddHideHUDGroupReasonEvent{{HUDGroupId::DisturbingHUD}, true});
        else
            _events->Raise(RemoveHideHUDGroupReasonEvent{{HUDGroupId::DisturbingHUD}, true});
    });
}
