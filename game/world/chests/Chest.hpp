// A chest in the ground. Whoever stays with it opens it, if he has its key: it pays, and then there is loot in it, or
// somebody who slept there.
#pragma once

#include "engine/base/Signal.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Amounts.hpp"
#include "game/contracts/ids/CreatureIds.hpp"
#include "game/contracts/ids/ItemIds.hpp"
#include "game/hero/ITrailhandTrigger.hpp"

class ActionFeedback;
class Animator;
class AutoLootable;
class Collider;
class Config;
class EventManager;
class Feedbacks;
class IExperienceService;
class IRandom;
class IStatsService;
class ItemsService;
class Localization;
class LootService;
class NonPlayerEntityFactory;
struct ChestRow;

class Chest : public Component, public IAutomaticInteractable, public ITrailhandTrigger
{
public:
    static void Describe(Fields<Chest>& fields);

    // Once, by whoever made it.
    void Setup(const ChestRow& row);
    const ChestRow& GetRow() const { return *_row; }

    bool CanInteract() const override { return !_isOpen; }
    bool HasWhatItTakes() const override;
    Vector2 GetInteractionDisplayPosition() const override { return GetObject().GetPosition() + Vector2(0, 1); }
    void Interact(TrailhandEntity&) override;

    void OnTrailhandEnter(TrailhandEntity&) override;
    void OnTrailhandExit(TrailhandEntity&) override;

    Signal<Chest&> opened;

protected:
    void Awake() override;
    void OnDestroy() override;

private:
    void Open();
    void ShowReward();
    void Settle();

    Needed<const Config> _config;
    Needed<ItemsService> _items;
    Needed<IExperienceService> _experience;
    Needed<IStatsService> _stats;
    Needed<LootService> _loot;
    Needed<NonPlayerEntityFactory> _creatures;
    Needed<Feedbacks> _feedbacks;
    Needed<IRandom> _random;
    Needed<const Localization> _texts;
    Needed<EventManager> _events;

    Ref<Animator> _animator;
    Ref<ActionFeedback> _mark;
    Ref<AutoLootable> _lootable;
    Ref<Collider> _obstacle; // gone once it is open; none: it stays in the way

    const ChestRow* _row = nullptr;
    bool _isOpen = false;
    std::vector<ItemId> _held; // that is still to fall out
    NonPlayerEntityId _sleeper = NonPlayerEntityId::None;
};
