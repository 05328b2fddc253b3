#include "game/hud/HudService.hpp"

#include "engine/base/Clocks.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/config/Config.hpp"
#include "game/config/settings/HudSettings.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/hero/TrailhandNearEntitiesChecker.hpp"

namespace
{
// The next of a pack follows sooner.
constexpr double SecondsOfPeace = 2;

std::vector<HUDGroupId> GetPeacefulGroups()
{
    using enum HUDGroupId;
    return {Shop, ShopOfferShortcuts, DailyTasks, Skills, Notebook, MapButton, WorldMap};
}
} // namespace

void HudService::Construct()
{
    // Services hide what is theirs when they begin, some of them before this one.
    _events->Take<&HudService::OnHide>(this);
}

void HudService::Initialize()
{
    _gameplay->trailhandEntityRegistered.AddListener<&HudService::OnTrailhandRegistered>(this);
    _events->AddListener<&HudService::OnLevelLoaded>(this);
}

bool HudService::IsHidden(HUDGroupId group) const
{
    const auto found = _hidden.find(group);
    return found != _hidden.end() && found->second.IsHeld();
}

Hold HudService::Hide(const std::vector<HUDGroupId>& groups, bool animate)
{
    std::vector<Hold> reasons;
    for (const HUDGroupId group : groups)
        reasons.push_back(_hidden[group].Add("hidden"));
    changed.Notify(animate);
    return Hold([this, life = GetLife(), all = std::make_shared<Hold>(Join(std::move(reasons)))] {
        all->Release();
        if (!life.expired())
            changed.Notify(true);
    });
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
    if (isHidden == static_cast<bool>(_hiddenDisturbing))
        return;
    const auto& settings = _config->hudSettings;
    const float delay = isHidden ? settings.secondsToHideDisturbingHud : settings.secondsToShowDisturbingHud;
    _change = _calls->In(*this, Clock::Game, delay, [this, isHidden] {
        _hiddenDisturbing = isHidden ? Hide({HUDGroupId::DisturbingHUD}, true) : Hold();
    });
}

// --- fights

void HudService::OnLevelLoaded(const GameLevelLoadedEvent& event)
{
    _isInCountry = event.gameLevelType == GameLevelType::BiomeArea;
    _fightUntil = 0;
}

void HudService::Tick()
{
    const double now = _clocks->Get(Clock::Game);
    if (_nearby->IsHeroHunted())
        _fightUntil = now + SecondsOfPeace;
    const bool isFight = now < _fightUntil || !_isInCountry;
    if (isFight != static_cast<bool>(_hiddenForFight))
        _hiddenForFight = isFight ? Hide(GetPeacefulGroups(), true) : Hold();
}
