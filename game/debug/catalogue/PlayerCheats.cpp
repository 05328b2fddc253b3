#include "game/actors/GameplayManagementService.hpp"
#include "game/config/rows/WorldRows.hpp"
#include "game/contracts/Cheats.hpp"
#include "game/contracts/Experience.hpp"
#include "game/contracts/Home.hpp"
#include "game/contracts/Payment.hpp"
#include "game/contracts/Popups.hpp"
#include "game/debug/catalogue/Catalogue.hpp"
#include "game/debug/catalogue/LoadLevelNow.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/levels/AdventureService.hpp"
#include "game/levels/PredatorCaveService.hpp"
#include "game/meta/journey/PlayerJourneyService.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/rewards/RewardService.hpp"
#include "game/progression/PlayerExperienceService.hpp"
#include "game/progression/TrailhandService.hpp"
#include "game/progression/buildings/BuildingsService.hpp"

namespace
{
constexpr int MostMissions = 10000;

bool LevelUp(int levels, const PlayerExperienceService& experience, const EventManager& events)
{
    if (levels <= 0)
        return false;
    const auto level =
        std::min<std::int64_t>(std::int64_t(experience.GetLevel()) + levels, std::numeric_limits<int>::max());
    const std::int64_t missing = experience.GetExperienceToGetToLevel(static_cast<int>(level));
    return missing > 0 && events.Ask(GainExperienceEvent{missing, ExperienceReason::Cheat});
}

void LoadLevel(BiomeId biome, GameLevelType type, LevelLoadingService& levels)
{
    const std::string level = levels.FindLevelName(biome, type);
    if (!level.empty())
        LoadLevelNow(levels, {level, type, LevelLoadReason::Cheat, ScreenTransitionType::Fade});
}

// What the building lacks whose window is open, also while it waits for a level.
class GetBuildingUpgradeRequirementsCheat : public IButtonCheat, public Owner
{
public:
    void Construct()
    {
        _events->Listen<BuildingUpgradePopupShowEvent>(
            *this, [this](const BuildingUpgradePopupShowEvent& event) { _building = event.buildingId; });
        _events->Listen<PopupHideEvent>(*this, [this](const PopupHideEvent&) { _building = BuildingId::None; });
    }
    std::string GetText() const override { return "Get building upgrade requirements"; }
    bool IsEnabled() const override { return _building != BuildingId::None; }
    void Execute() override
    {
        Terms terms = _buildings->GetTerms(_building);
        terms.refusal = {};
        _rewards->Give(_payments->CanPay(terms).missing,
                       {RewardChangeReason::Cheat, "GetBuildingUpgradeRequirementsCheat"});
    }

private:
    Needed<EventManager> _events;
    Needed<BuildingsService> _buildings;
    Needed<IPaymentService> _payments;
    Needed<RewardService> _rewards;
    BuildingId _building = BuildingId::None;
};

// A state of the hero's that whoever comes after him takes over: after a journey it is another one.
template <class Event>
class TrailhandStateCheat : public ToggleCheat, public Owner
{
public:
    explicit TrailhandStateCheat(std::string text)
        : ToggleCheat(std::move(text), [this](bool isOn) { _events->Raise(Event{isOn}); })
    {}
    void Construct()
    {
        _gameplay->trailhandEntityRegistered.Listen(*this, [this](TrailhandEntity&) {
            if (IsToggled())
                _events->Raise(Event{true});
        });
    }

private:
    Needed<GameplayManagementService> _gameplay;
    Needed<EventManager> _events;
};
} // namespace

void ListPlayerCheats(CheatList& cheats)
{
    cheats.Number("Level up", 1, LevelUp);
    cheats.Choice("Get item", [](ItemId item, ItemsService& items) {
        if (item != ItemId::None)
            items.Give({item, 1}, ItemTransactionReason::None, true);
    });
    cheats.Choice("Get abstract reward", [](AbstractRewardId reward, RewardService& rewards) {
        if (reward != AbstractRewardId::None)
            rewards.Give({{}, {}, {{reward, 1}}}, {RewardChangeReason::Cheat});
    });
    cheats.Choice("Set horse", [](HorseId horse, TrailhandService& hero) { hero.SetHorse(horse); });
    cheats.Number("Complete JourneyMissions", 1, [](int amount, PlayerJourneyService& journey) {
        const bool isSensible = amount > 0 && amount <= MostMissions;
        if (isSensible)
            journey.CompleteMissions(amount);
        return isSensible;
    });
    cheats.Field(
        "Assign journey mission", "Journey mission id",
        [](const std::string& id, PlayerJourneyService& journey) { return journey.AssignJourneyMissionWithId(id); });
    cheats.Choice("Complete Biome Boss", [](BiomeId biome, AdventureService& adventure) {
        if (biome != BiomeId::None && !adventure.IsBiomeBossCompleted(biome))
            adventure.CompleteBiomeBoss(biome);
    });
    cheats.Choice("Load BiomeArea Level", [](BiomeId biome, LevelLoadingService& levels) {
        LoadLevel(biome, GameLevelType::BiomeArea, levels);
    });
    cheats.Choice("Load BossArea Level", [](BiomeId biome, LevelLoadingService& levels) {
        LoadLevel(biome, GameLevelType::BossArea, levels);
    });
    cheats.Field("Load Predator Cave Level", "PredatorCaveId",
                 [](const std::string& id, PredatorCaveService& caves, const LevelLoadingService& levels) {
                     if (levels.IsInScreenTransition())
                         throw std::runtime_error("Another level is being loaded.");
                     const PredatorCaveRow* const row = caves.FindCave(id);
                     if (row)
                         caves.LoadPredatorCaveLevel(*row, TrailhandSpawnLocationId::None);
                     return row != nullptr;
                 });
    cheats.Number("Change Health", 1, [](int points, EventManager& events) {
        events.Raise(TrailhandHealEvent{points, TrailhandHealReason::Cheat});
        return true;
    });
    ListTriggerGameAction(cheats);
    cheats.Add<GetBuildingUpgradeRequirementsCheat>();
    cheats.Add<TrailhandStateCheat<SetTrailhandInvulnerabilityEvent>>("Invulnerable");
    cheats.Add<TrailhandStateCheat<ToggleNoClipEvent>>("NoClip");
}
