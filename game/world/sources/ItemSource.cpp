#include "game/world/sources/ItemSource.hpp"

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Animator.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/scene/Templates.hpp"
#include "game/actors/AutoLootable.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/WorldRows.hpp"
#include "game/config/settings/WorldSettings.hpp"
#include "game/contracts/Experience.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/contracts/Items.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/playerdata/loot/LootService.hpp"
#include "game/world/sources/SourceHealthBar.hpp"
#include "game/world/zones/TrailhandZones.hpp"

namespace
{
constexpr float GrowTime = 0.8f;
const TemplateName BarTemplate{"source-health-bar"};

int CountHits(int health, int toolPower)
{
    return (health + toolPower - 1) / toolPower;
}
} // namespace

void ItemSource::Describe(Fields<ItemSource>& fields)
{
    fields.Add<&ItemSource::_look>("look");
    fields.Add<&ItemSource::_worked>("worked");
    fields.Add<&ItemSource::_empty>("empty");
    fields.Add<&ItemSource::_hitFeedback>("hit");
    fields.Add<&ItemSource::_felled>("felled");
    fields.Add<&ItemSource::_barHeight>("barHeight");
    fields.Add<&ItemSource::_lootDelay>("lootDelay", AtLeast(0));
    fields.Add<&ItemSource::_animator>("animator");
    fields.Add<&ItemSource::_mark>("mark");
    fields.Add<&ItemSource::_lootable>("lootable");
}

void ItemSource::Awake()
{
    _animator->Called("HitDone").AddListener<&ItemSource::Hit>(this);
}

void ItemSource::Setup(const ItemSourceRow& row, bool isAnimated)
{
    _row = &row;
    _health = row.sourceHealth;
    _guaranteed = _loot->GetGuaranteedItems(row.lootSettings); // of a pool, chance has chosen once
    _mark->SetRadius(_config->worldSettings.itemSourceActionFeedbackAreaRadius);
    if (isAnimated)
    {
        GetObject().SetLocalScale(Vector2(0));
        _tweens->Play(*this, ScaleTo(GetObject(), 1), GrowTime, Ease::OutBack).Then([this] {
            _gameplay->UpdatePaths(GetObject());
        });
    }
    else
        _gameplay->UpdatePaths(GetObject());
    _events->Raise(ItemSourceSpawnedEvent{*this});
}

void ItemSource::OnDestroy()
{
    if (!_row)
        return;
    for (const ItemId item : std::exchange(_held, {}))
        _items->Give({item, 1}, ItemTransactionReason::None, true);
    _events->Raise(ItemSourceDestroyedEvent{*this});
}

// --- the hero

void ItemSource::OnTrailhandStop(TrailhandEntity& hero)
{
    _fallsLeft = hero.GetPosition().x > GetSourcePosition().x;
    if (!IsGathered())
        _events->Raise(TrailhandStoppedInItemSourceEvent{*this});
}

void ItemSource::OnTrailhandMove(TrailhandEntity&)
{
    if (!IsGathered())
        _events->Raise(TrailhandExitedItemSourceEvent{*this});
}

void ItemSource::Gather(int toolPower)
{
    StopGather();
    if (toolPower <= 0 || IsGathered())
        return;
    _toolPower = toolPower;
    _animator->speed = _stats->GetGatheringSpeedMultiplier();
    _animator->ResetTrigger("Idle");
    _animator->SetTrigger("Gathering");
    if (!_row->showHealthBar)
        return;
    if (!_bar)
        _bar = &_templates->Create<SourceHealthBar>(BarTemplate, &GetObject(), Vector2(0, _barHeight));
    ShowHealth();
}

void ItemSource::StopGather()
{
    if (std::exchange(_toolPower, 0) == 0)
        return;
    _animator->speed = 1;
    if (!IsGathered())
    {
        _animator->ResetTrigger("Gathering");
        _animator->SetTrigger("Idle");
    }
    if (_bar)
        _bar->Leave();
}

void ItemSource::ShowHealth()
{
    _bar->Show(std::max(CountHits(_health, _toolPower), 0), CountHits(_row->sourceHealth, _toolPower));
}

void ItemSource::Hit()
{
    if (_toolPower == 0 || IsGathered())
        return;
    _health -= _toolPower;
    _feedbacks->Play(*this, _hitFeedback, {.at = GetSourcePosition()});
    if (_bar)
        ShowHealth();
    if (IsGathered())
        return Finish();
    if (!_worked.name.empty())
        _look->SetSprite(_worked.name);
}

// It is over before anybody hears of it: who stops working here now does not raise it again.
void ItemSource::Finish()
{
    _lootable->SetLootable(false);
    if (!_felled.name.empty())
        Fall();
    _look->SetSprite(_empty.name);
    _animator->SetTrigger("GatherFinished");
    _feedbacks->Play(*this, "gathered", {.at = GetSourcePosition()});
    _events->Raise(ItemSourceGatheringFinishedEvent{*this});
}

void ItemSource::Fall()
{
    GameObject& tree = _pools->Take(_felled, GetSourcePosition());
    tree.SetLocalScale({_fallsLeft ? -1 : 1, 1});
    tree.FindInChildren<SpriteRenderer>()->SetSprite(_look->GetSprite());
    auto* const animator = tree.FindInChildren<Animator>();
    animator->Play("Fall");
    _pools->ReturnIn(tree, Clock::Game, animator->GetStateLength(0));
    _feedbacks->Play(*this, "felled", {.at = GetSourcePosition()});
}

// --- what falls out

void ItemSource::GiveLoot()
{
    _events->Ask(GainExperienceEvent{_row->experienceReward, ExperienceReason::GatherItem, &GetObject()});
    _held = _loot->Roll(_row->lootSettings);
    _calls->In(*this, Clock::Game, _lootDelay, [this] { ThrowOutLoot(); });
}

void ItemSource::ThrowOutLoot()
{
    for (const ItemId item : std::exchange(_held, {}))
        _events->Ask(SpawnItemEvent{.itemId = item,
                                    .position = GetSourcePosition(),
                                    .reason = ItemSpawnReason::ItemSourceLoot,
                                    .isHopping = true,
                                    .isScattered = true});
    for (Collider* const collider : GetObject().FindAllInChildren<Collider>(Search::All))
        collider->SetEnabled(false);
    _gameplay->UpdatePaths(GetObject());
    _mark->Hide();
}
