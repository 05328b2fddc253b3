// An item that lies in the level until the hero picks it up. It hops out of what it comes from, and flies to whoever
// takes it.
#pragma once

#include "engine/base/Signal.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Component.hpp"
#include "game/contracts/Items.hpp"
#include "game/playerdata/record/ItemStack.hpp"

class Config;
class IRandom;

class WorldItem : public Component
{
public:
    // Seconds that a dropped one cannot be picked up: the hero stands on it.
    static constexpr float CollectionDelay = 0.5f;

    // Once, by whoever made it. It comes into view. `findPlace` says where it lands instead of where it would.
    void Appear(const SpawnItemEvent& spawned, const std::function<Vector2(Vector2)>& findPlace = nullptr);

    const ItemStack& GetStack() const { return _stack; }
    // What is left of it. Nothing: it vanishes.
    void SetAmount(int amount);
    ItemSpawnReason GetReason() const { return _reason; }
    bool IsDropped() const; // by the player

    Signal<int> amountChanged; // from that; 0: it has appeared
    Signal<> landed;

    bool CanBeCollected() const { return _collectionDelay <= 0 && !_isFlying && _stack.amount > 0; }
    // `reached` takes what it can and says what is left.
    void FlyTo(GameObject& target, std::function<void(WorldItem&)> reached);

protected:
    void Update() override;

private:
    void Hop(const SpawnItemEvent& spawned, const std::function<Vector2(Vector2)>& findPlace);
    void Fly(float seconds);
    void Vanish();

    Needed<Tweens> _tweens;
    Needed<IRandom> _random;
    Needed<const Config> _config;
    Needed<const Clocks> _clocks;

    ItemStack _stack;
    ItemSpawnReason _reason = ItemSpawnReason::None;
    float _collectionDelay = 0;
    float _speed = 0;
    bool _isFlying = false;
    Ref<GameObject> _target;
    std::function<void(WorldItem&)> _reached;
    Tween _hop, _grow;
};
