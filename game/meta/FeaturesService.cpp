#include "game/meta/FeaturesService.hpp"

#include "game/config/IConfigService.hpp"
#include "game/config/settings/FeatureSettings.hpp"
#include "game/contracts/Hud.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/contracts/IPlayerAttention.hpp"
#include "game/contracts/IPlayerDataService.hpp"
#include "game/playerdata/record/PlayerData.hpp"

namespace
{
struct FeatureLife
{
    HUDGroupId group;
    bool ProgressionData::*isAvailable;
    std::string FeatureSettings::*trigger = nullptr; // none: somebody unlocks it
};

// In the order of Feature.
constexpr FeatureLife Lives[] = {
    {HUDGroupId::PlayersJourney, &ProgressionData::isPlayerJourneyAvailable, &FeatureSettings::unlockJourneyTrigger},
    {HUDGroupId::Sprint, &ProgressionData::isSprintAvailable, &FeatureSettings::unlockSprintTrigger},
    {HUDGroupId::AutoLoot, &ProgressionData::isAutoLootAvailable, &FeatureSettings::unlockAutoLootTrigger},
    {HUDGroupId::Notebook, &ProgressionData::isNotebookAvailable, &FeatureSettings::unlockNotebookTrigger},
    {HUDGroupId::Saddlebag, &ProgressionData::wasSaddlebagIntroduced},
    {HUDGroupId::Skills, &ProgressionData::areTrailhandSkillsAvailable, &FeatureSettings::unlockTrailhandSkillsTrigger},
    {HUDGroupId::DailyTasks, &ProgressionData::areDailyTasksAvailable, &FeatureSettings::unlockDailyTasksTrigger},
    {HUDGroupId::WorldMap, &ProgressionData::isWorldMapAvailable, &FeatureSettings::openTownGateTrigger},
};
static_assert(std::size(Lives) == MembersOf<Feature>().size());

const FeatureLife& LifeOf(Feature feature)
{
    return Lives[static_cast<std::size_t>(feature)];
}
} // namespace

void FeaturesService::Construct(IPlayerDataService& record, IConfigService& config, IGameActionsService& actions,
                                IPlayerAttention& attention, EventManager& events)
{
    _record = &record;
    _config = &config;
    _actions = &actions;
    _attention = &attention;
    _events = &events;
    events.AddListener<&FeaturesService::OnGameAction>(this);
}

// What was reached while nobody waited for it, by an older version of the game, counts as well.
void FeaturesService::Initialize()
{
    for (const auto& [feature, name] : MembersOf<Feature>())
        if (!IsUnlocked(feature))
        {
            _hidden[static_cast<std::size_t>(feature)] = HideHud(*_events, {LifeOf(feature).group});
            if (const auto trigger = LifeOf(feature).trigger;
                trigger && _actions->GetTimesTriggered(_config->GetConfig().featureSettings.*trigger) > 0)
                Unlock(feature);
        }
}

bool FeaturesService::IsUnlocked(Feature feature) const
{
    return _record->GetPlayerData().progressionData.*LifeOf(feature).isAvailable;
}

bool FeaturesService::IsShown(Feature feature) const
{
    return IsUnlocked(feature) && !_hidden[static_cast<std::size_t>(feature)];
}

void FeaturesService::OnGameAction(const GameActionTriggeredEvent& event)
{
    for (const auto& [feature, name] : MembersOf<Feature>())
        if (const auto trigger = LifeOf(feature).trigger;
            trigger && _config->GetConfig().featureSettings.*trigger == event.gameActionId)
            Unlock(feature);
}

void FeaturesService::Unlock(Feature feature)
{
    if (IsUnlocked(feature))
        return;
    _record->GetPlayerData().progressionData.*LifeOf(feature).isAvailable = true;
    _events->Raise(FeatureUnlockedEvent{feature});
    Present(feature).IgnoreErrors();
}

// It springs up by itself as soon as the player sees it.
Promise<> FeaturesService::Present(Feature feature)
{
    const Promise<> turn = _attention->GetTurn();
    co_await turn;
    _hidden[static_cast<std::size_t>(feature)].Release();
    _events->Raise(FeatureShownEvent{feature});
}
