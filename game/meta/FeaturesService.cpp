#include "game/meta/FeaturesService.hpp"

#include "game/config/Config.hpp"
#include "game/config/rows/JourneyRows.hpp"
#include "game/config/settings/FeatureSettings.hpp"
#include "game/contracts/Hud.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/contracts/NewFeedback.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/playerdata/record/ProgressionData.hpp"

namespace
{
struct FeatureLife
{
    HUDGroupId group;
    const char* picture;
    const char* nameIdentifier;
    bool ProgressionData::* isAvailable;
    std::string FeatureSettings::* trigger = nullptr; // none: somebody unlocks it
    bool FeatureSettings::* isActive = nullptr;       // none: it is in every game
};

// In the order of Feature.
constexpr FeatureLife Lives[] = {
    {HUDGroupId::PlayersJourney, "icon-trophy", "FEATURE_TITLE_TASKS", &ProgressionData::isPlayerJourneyAvailable,
     &FeatureSettings::unlockJourneyTrigger},
    {HUDGroupId::Sprint, "icon-sprint", "FEATURE_TITLE_SPRINT", &ProgressionData::isSprintAvailable,
     &FeatureSettings::unlockSprintTrigger, &FeatureSettings::sprintActive},
    {HUDGroupId::AutoLoot, "icon-magnet", "FEATURE_TITLE_AUTO_LOOT", &ProgressionData::isAutoLootAvailable,
     &FeatureSettings::unlockAutoLootTrigger, &FeatureSettings::autoLootActive},
    {HUDGroupId::Notebook, "hud-notebook", "FEATURE_TITLE_NOTEBOOK", &ProgressionData::isNotebookAvailable,
     &FeatureSettings::unlockNotebookTrigger},
    {HUDGroupId::Saddlebag, "icon-saddlebag", "FEATURE_TITLE_SADDLEBAG", &ProgressionData::wasSaddlebagIntroduced},
    {HUDGroupId::Skills, "icon-skills", "FEATURE_TITLE_SKILLS", &ProgressionData::areTrailhandSkillsAvailable,
     &FeatureSettings::unlockTrailhandSkillsTrigger},
    {HUDGroupId::DailyTasks, "icon-tasks", "FEATURE_TITLE_DAILY_TASK", &ProgressionData::areDailyTasksAvailable,
     &FeatureSettings::unlockDailyTasksTrigger},
    {HUDGroupId::WorldMap, "hud-map", "FEATURE_TITLE_WORLD_MAP", &ProgressionData::isWorldMapAvailable,
     &FeatureSettings::openTownGateTrigger},
    {HUDGroupId::MapButton, "map-here", "FEATURE_TITLE_MAP", &ProgressionData::isMapAvailable,
     &FeatureSettings::unlockMapTrigger},
};
static_assert(std::size(Lives) == MembersOf<Feature>().size());

const FeatureLife& LifeOf(Feature feature)
{
    return Lives[static_cast<std::size_t>(feature)];
}
} // namespace

void FeaturesService::Construct()
{
    _events->AddListener<&FeaturesService::OnGameAction>(this);
}

// What was reached while nobody waited for it, by an older version of the game, counts as well. What the game ended
// before it was presented is presented now.
void FeaturesService::Initialize()
{
    for (const auto& [feature, name] : MembersOf<Feature>())
    {
        const bool isWaiting = Contains(_record->featuresWaiting, std::string(name));
        if (IsUnlocked(feature) && !isWaiting)
            continue;
        _hidden[static_cast<std::size_t>(feature)] = HideHud(*_events, {LifeOf(feature).group});
        if (IsUnlocked(feature))
            Present(feature).IgnoreErrors();
        else if (WasReached(feature))
            Unlock(feature);
    }
}

// The sprint is also there in a game where nothing could ever open it.
bool FeaturesService::WasReached(Feature feature) const
{
    const auto trigger = LifeOf(feature).trigger;
    if (!trigger)
        return false;
    const Config& config = *_config;
    const std::string& id = config.featureSettings.*trigger;
    return _actions->GetTimesTriggered(id) > 0 || (feature == Feature::Sprint && !config.gameActions.Find(id));
}

bool FeaturesService::IsInThisGame(Feature feature) const
{
    const auto isActive = LifeOf(feature).isActive;
    return !isActive || _config->featureSettings.*isActive;
}

bool FeaturesService::IsUnlocked(Feature feature) const
{
    return IsInThisGame(feature) && _record->*LifeOf(feature).isAvailable;
}

bool FeaturesService::IsShown(Feature feature) const
{
    return IsUnlocked(feature) && !_hidden[static_cast<std::size_t>(feature)];
}

void FeaturesService::OnGameAction(const GameActionTriggeredEvent& event)
{
    for (const auto& [feature, name] : MembersOf<Feature>())
        if (const auto trigger = LifeOf(feature).trigger;
            trigger && _config->featureSettings.*trigger == event.gameActionId)
            Unlock(feature);
}

void FeaturesService::Unlock(Feature feature)
{
    if (std::exchange(_record->*LifeOf(feature).isAvailable, true) || !IsInThisGame(feature))
        return;
    AddOnce(_record->featuresWaiting, std::string(NameOf(feature)));
    _events->Raise(FeatureUnlockedEvent{feature});
    Present(feature).IgnoreErrors();
}

// It comes up before the player, and flies to its place.
Promise<> FeaturesService::Present(Feature feature)
{
    const FeatureLife& life = LifeOf(feature);
    const Promise<> shown = _news->Show(
        Attention::NewFeature,
        {.picture = life.picture, .nameIdentifier = life.nameIdentifier, .place = life.group, .isFeature = true});
    co_await shown;
    std::erase(_record->featuresWaiting, NameOf(feature));
    _hidden[static_cast<std::size_t>(feature)].Release();
    _events->Raise(FeatureShownEvent{feature});
}
