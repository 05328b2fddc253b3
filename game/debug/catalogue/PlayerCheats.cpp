#include "game/actors/GameplayManagementService.hpp"
#include "game/config/rows/WorldRows.hpp"
#include "game/contracts/Cheats.hpp"
#include "game/contracts/Experience.hpp"
#include "game/contracts/Home.hpp"
#include "game/contracts/Payment.hpp"
#include "game/contracts/Popups.hpp"
#include "game/debug/catalogue/Catalogue.hpp"
#include "game/debug/catalogue/FieldNumber.hpp"
#include "game/debug/catalogue/LoadLevelNow.hpp"
#include "game/debug/catalogue/TriggerGameActionCheat.hpp"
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
class LevelUpCheat : public FieldButtonCheat
{
public:
    LevelUpCheat() : FieldButtonCheat("1") {}

    std::string GetText() const override { return "Level up"; }
    bool Execute() override
    {
        const auto levels = ReadFieldNumber(GetFieldText());
        if (!levels || *levels <= 0)
            return false;
        const auto level = std::min<std::int64_t>(_experience->GetLevel() + *levels, std::numeric_limits<int>::max());
        const std::int64_t missing = _experience->GetExperienceToGetToLevel(static_cast<int>(level));
        if (missing <= 0)
            return false;
        _events->Ask(GainExperienceEvent{missing, ExperienceReason::Cheat});
        return true;
    }

private:
    Needed<PlayerExperienceService> _experience;
    Needed<EventManager> _events;
};

class GetItemCheat : public EnumButtonCheat<ItemId>
{
public:
    std::string GetText() const override { return "Get item"; }
    void Execute() override
    {
        if (const ItemId item = GetSelectedEnumValue(); item != ItemId::None)
            _items->Give({item, 1}, ItemTransactionReason::None, true);
    }

private:
    Needed<ItemsService> _items;
};

class GetAbstractRewardCheat : public EnumButtonCheat<AbstractRewardId>
{
public:
    std::string GetText() const override { return "Get abstract reward"; }
    void Execute() override
    {
        if (const AbstractRewardId reward = GetSelectedEnumValue(); reward != AbstractRewardId::None)
            _rewards->Give({{}, {}, {{reward, 1}}}, {RewardChangeReason::Cheat});
    }

private:
    Needed<RewardService> _rewards;
};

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

class SetHorseCheat : public EnumButtonCheat<HorseId>
{
public:
    std::string GetText() const override { return "Set horse"; }
    void Execute() override { _hero->SetHorse(GetSelectedEnumValue()); }

private:
    Needed<TrailhandService> _hero;
};

class PlayerJourneyCompleteMissionsCheat : public FieldButtonCheat
{
public:
    PlayerJourneyCompleteMissionsCheat() : FieldButtonCheat("1") {}

    std::string GetText() const override { return "Complete JourneyMissions"; }
    bool Execute() override
    {
        const auto amount = ReadFieldNumber(GetFieldText());
        if (!amount || *amount <= 0 || *amount > MostMissions)
            return false;
        _journey->CompleteMissions(static_cast<int>(*amount));
        return true;
    }

private:
    static constexpr int MostMissions = 10000;
    Needed<PlayerJourneyService> _journey;
};

class PlayerJourneyAssignMissionCheat : public FieldButtonCheat
{
public:
    PlayerJourneyAssignMissionCheat() : FieldButtonCheat("Journey mission id") {}

    std::string GetText() const override { return "Assign journey mission"; }
    bool Execute() override { return _journey->AssignJourneyMissionWithId(GetFieldText()); }

private:
    Needed<PlayerJourneyService> _journey;
};

class CompleteBiomeBossCheat : public EnumButtonCheat<BiomeId>
{
public:
    std::string GetText() const override { return "Complete Biome Boss"; }
    void Execute() override
    {
        const BiomeId biome = GetSelectedEnumValue();
        if (biome != BiomeId::None && !_adventure->IsBiomeBossCompleted(biome))
            _adventure->CompleteBiomeBoss(biome);
    }

private:
    Needed<AdventureService> _adventure;
};

class LoadLevelCheat : public EnumButtonCheat<BiomeId>
{
public:
    LoadLevelCheat(std::string text, GameLevelType type) : _text(std::move(text)), _type(type) {}

    std::string GetText() const override { return _text; }
    void Execute() override
    {
        const std::string level = _levels->FindLevelName(GetSelectedEnumValue(), _type);
        if (!level.empty())
            LoadLevelNow(*_levels, {level, _type, LevelLoadReason::Cheat, ScreenTransitionType::Fade});
    }

private:
    const std::string _text;
    const GameLevelType _type;
    Needed<LevelLoadingService> _levels;
};

class LoadPredatorCaveCheat : public FieldButtonCheat
{
public:
    LoadPredatorCaveCheat() : FieldButtonCheat("PredatorCaveId") {}

    std::string GetText() const override { return "Load Predator Cave Level"; }
    bool Execute() override
    {
        if (_levels->IsInScreenTransition())
            throw std::runtime_error("Another level is being loaded.");
        const PredatorCaveRow* const row = _caves->FindCave(GetFieldText());
        if (row)
            _caves->LoadPredatorCaveLevel(*row, TrailhandSpawnLocationId::None);
        return row;
    }

private:
    Needed<PredatorCaveService> _caves;
    Needed<const LevelLoadingService> _levels;
};

class ChangeHealthCheat : public FieldButtonCheat
{
public:
    ChangeHealthCheat() : FieldButtonCheat("1") {}

    std::string GetText() const override { return "Change Health"; }
    bool Execute() override
    {
        const auto points = ReadFieldNumber(GetFieldText());
        if (!points || *points != static_cast<int>(*points))
            return false;
        _events->Raise(TrailhandHealEvent{static_cast<int>(*points), TrailhandHealReason::Cheat});
        return true;
    }

private:
    Needed<EventManager> _events;
};

// A state of the hero's that whoever comes after him takes over: after a journey it is another one.
template <class Event>
class TrailhandStateCheat : public ToggleCheat, public Owner
{
public:
    explicit TrailhandStateCheat(std::string text) : _text(std::move(text)) {}
    void Construct()
    {
        _gameplay->trailhandEntityRegistered.Listen(*this, [this](TrailhandEntity&) {
            if (IsToggled())
                OnToggled();
        });
    }
    std::string GetText() const override { return _text; }

protected:
    void OnToggled() override { _events->Raise(Event{IsToggled()}); }

private:
    const std::string _text;
    Needed<GameplayManagementService> _gameplay;
    Needed<EventManager> _events;
};
using TrailhandInvulnerabilityCheat = TrailhandStateCheat<SetTrailhandInvulnerabilityEvent>;
using NoClipCheat = TrailhandStateCheat<ToggleNoClipEvent>;
} // namespace

Cheats MakePlayerCheats(const CheatFactory& factory)
{
    return {factory.Create<LevelUpCheat>(),
            factory.Create<GetItemCheat>(),
            factory.Create<GetAbstractRewardCheat>(),
            factory.Create<SetHorseCheat>(),
            factory.Create<PlayerJourneyCompleteMissionsCheat>(),
            factory.Create<PlayerJourneyAssignMissionCheat>(),
            factory.Create<CompleteBiomeBossCheat>(),
            factory.Create<LoadLevelCheat>("Load BiomeArea Level", GameLevelType::BiomeArea),
            factory.Create<LoadLevelCheat>("Load BossArea Level", GameLevelType::BossArea),
            factory.Create<LoadPredatorCaveCheat>(),
            factory.Create<ChangeHealthCheat>(),
            factory.Create<TriggerGameActionCheat>(),
            factory.Create<GetBuildingUpgradeRequirementsCheat>(),
            factory.Create<TrailhandInvulnerabilityCheat>("Invulnerable"),
            factory.Create<NoClipCheat>("NoClip")};
}
