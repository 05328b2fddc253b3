// A tree, a rock, a bush: the hero takes it apart blow by blow. Then its loot falls out, and what is left of it stands
// there until something new grows.
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/base/DelayedCalls.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/render/SpriteRenderer.hpp"
#include "engine/scene/Templates.hpp"
#include "game/contracts/ItemSources.hpp"
#include "game/hero/ITrailhandTrigger.hpp"

class ActionFeedback;
class Animator;
class AutoLootable;
class Config;
class EventManager;
class Feedbacks;
class GameplayManagementService;
class IStatsService;
class ItemsService;
class LootService;
class ObjectPools;
class SourceHealthBar;

class ItemSource : public Component, public ITrailhandTriggerStop, public IItemSource
{
public:
    static void Describe(Fields<ItemSource>& fields);

    // Once, by whoever made it. `isAnimated`: it grows.
    void Setup(const ItemSourceRow& row, bool isAnimated);

    const ItemSourceRow& GetRow() const override { return *_row; }
    Vector2 GetSourcePosition() const override { return GetObject().GetPosition(); }
    GameObject& GetSourceObject() const override { return GetObject(); }
    bool IsGathered() const override { return _health <= 0; }
    const std::vector<ItemId>& GetGuaranteedItems() const override { return _guaranteed; }

    void Gather(int toolPower) override;
    void StopGather() override;
    void GiveLoot() override;

    void OnTrailhandStop(TrailhandEntity&) override;
    void OnTrailhandMove(TrailhandEntity&) override;

protected:
    void Awake() override;
    void OnDestroy() override;

private:
    void Hit();
    void Finish();
    void Fall();
    void ShowHealth();
    void ThrowOutLoot();

    Needed<Templates> _templates;
    Needed<const Config> _config;
    Needed<IStatsService> _stats;
    Needed<LootService> _loot;
    Needed<ItemsService> _items;
    Needed<Feedbacks> _feedbacks;
    Needed<const GameplayManagementService> _gameplay;
    Needed<Tweens> _tweens;
    Needed<DelayedCalls> _calls;
    Needed<EventManager> _events;
    Needed<ObjectPools> _pools;

    Ref<SpriteRenderer> _look;
    SpriteName _worked, _empty; // after the first blow, and after the last
    NameIn<Feedbacks> _hitFeedback;
    TemplateName _felled; // what goes over after the last blow, away from him
    float _barHeight = 1; // world units
    float _lootDelay = 0; // seconds
    Ref<Animator> _animator;
    Ref<ActionFeedback> _mark;
    Ref<AutoLootable> _lootable;

    const ItemSourceRow* _row = nullptr;
    int _health = 0;
    int _toolPower = 0; // 0: nobody works here
    bool _fallsLeft = false;
    Ref<SourceHealthBar> _bar;
    std::vector<ItemId> _guaranteed; // to fall out
    std::vector<ItemId> _held;       // that is still to fall out
};
