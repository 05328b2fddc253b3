#include "samples/WeaponsPage.hpp"

#include "engine/base/Fields.hpp"
#include "engine/base/TimeProviderService.hpp"
#include "engine/behaviour/BehaviourTree.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/scene/Templates.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/actors/CullableTarget.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/WeaponRows.hpp"
#include "game/contracts/Hud.hpp"
#include "game/contracts/IPlayerAttention.hpp"
#include "game/contracts/IRewardedVideos.hpp"
#include "game/contracts/NewFeedback.hpp"
#include "game/contracts/ServiceOrder.hpp"
#include "game/creatures/NonPlayerEntity.hpp"
#include "game/creatures/NonPlayerEntityFactory.hpp"
#include "game/hero/TrailhandNearEntitiesChecker.hpp"
#include "game/hud/HealthFeedbackController.hpp"
#include "game/input/InputService.hpp"
#include "game/input/PlayerInputController.hpp"
#include "game/meta/JourneyServices.hpp"
#include "game/meta/guidance/ArrowHintService.hpp"
#include "game/meta/guidance/LocationMarkerService.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "game/playerdata/payment/PaymentService.hpp"
#include "game/playerdata/rewards/RewardService.hpp"
#include "game/progression/LevelProgressionService.hpp"
#include "game/progression/SkillsService.hpp"
#include "game/progression/StatsService.hpp"
#include "game/progression/StatusEffectsService.hpp"
#include "game/progression/TrailhandService.hpp"
#include "game/ui/ItemStackDisplay.hpp"

namespace
{
// In the gallery nothing comes by itself, and nothing is announced.
class NoAttention : public IPlayerAttention
{
public:
    Promise<> GetTurn(Attention, float) override { return Promise<>::Rejected("nobody gets a turn here"); }
    Hold Keep(Attention) override { return {}; }
    bool IsKeptFrom(Attention) const override { return false; }
};
class NoNews : public INewFeedbackService
{
public:
    Promise<> Show(Attention, NewFeedback) override { return Promise<>::Resolved(); }
};
// There is no display whose parts could be hidden.
class NoHud : public Owner
{
public:
    void Construct() { _events->Take<&NoHud::OnHide>(this); }

private:
    void OnHide(const HideHudRequest&) {}

    Needed<EventManager> _events;
};

constexpr Vector2 Places[] = {{2.3f, -0.6f}, {4.2f, 0.6f}, {3.6f, 2.1f}, {3.9f, -2}, {5.9f, -0.7f}};
constexpr int Sturdy = 12; // the level of the beasts, so that they last for a while
} // namespace

void AddSampleHero(Scope& scope)
{
    scope.Bind<TimeProviderService, ITimeProviderService>();
    scope.Bind<NoAttention, IPlayerAttention>();
    scope.Bind<NoNews, INewFeedbackService>();
    scope.Bind<NoHud>();
    BindJourney(scope);
    scope.Bind<InputService>();
    scope.Bind<PlayerInputController>();
    scope.Bind<GameplayManagementService>();
    scope.Bind<TrailhandNearEntitiesChecker>();
    scope.Bind<ArrowHintService, IArrowHintService>();
    scope.Bind<LocationMarkerService>();
    scope.Bind<StatusEffectsService>();
    scope.Bind<SkillsService>(ServiceOrder::Unlocks);
    scope.Bind<StatsService, IStatsService>(ServiceOrder::Stats);
    scope.Bind<TrailhandService, ITrailhandService>();
    scope.Bind<HealthFeedbackController>();
    scope.Bind<CullingService>();
    scope.Bind<NonPlayerEntityFactory>();
}

void WeaponsPage::Describe(Fields<WeaponsPage>& fields)
{
    fields.Add<&WeaponsPage::_weapons>("weapons");
    fields.Add<&WeaponsPage::_beasts>("beasts");
}

void WeaponsPage::Start()
{
    AddWeapons();
    for (const Vector2 place : Places)
        _targets.push_back({place, nullptr});
}

void WeaponsPage::AddWeapons()
{
    for (const WeaponRow& weapon : _config->weapons)
    {
        GameObject& cell = _templates->Create("weapon-cell", _weapons.Get());
        cell.SetName(std::string(NameOf(weapon.itemId)));
        cell.Get<ItemStackDisplay>().SetupVisuals(weapon.itemId, 1);
        cell.Get<Button>().tapped.Listen(*this, [this, id = weapon.itemId] { Wield(id); });
    }
}

// By way of the trunk, as a player does it. What he held before is put away for good.
void WeaponsPage::Wield(ItemId weapon)
{
    if (_equipment->IsWorn(weapon))
        return;
    const auto trunk = _items->GetStacks(ItemContainerType::Trunk);
    const auto free = std::ranges::find_if(trunk, &ItemStack::IsEmpty);
    if (free == trunk.end())
        return;
    const ItemSlot slot{ItemContainerType::Trunk, static_cast<int>(free - trunk.begin())};
    _items->GiveAt(slot, {weapon, 1});
    _equipment->Equip(slot);
    if (_items->FindStack(slot))
        _items->TakeFrom(slot, 1, ItemTransactionReason::None);
}

// Whoever has fallen is followed by the next.
void WeaponsPage::Update()
{
    for (Target& target : _targets)
        if (!target.beast)
            Stand(target);
}

void WeaponsPage::Stand(Target& target)
{
    target.beast =
        &_creatures->Create(NonPlayerEntityId::Wolf, Sturdy, _beasts->ToWorld(target.place), true, _beasts.Get());
    target.beast->GetObject().Get<BehaviourTree>().SetEnabled(false);
}
