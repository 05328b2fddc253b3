#include "game/actors/WorldItem.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Random.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/render/SpriteRenderer.hpp"
#include "game/config/Config.hpp"
#include "game/config/settings/WorldSettings.hpp"

namespace
{
constexpr float AppearTime = 0.5f;
constexpr float VanishTime = 0.25f;
constexpr float HopHeight = 1.5f;
constexpr float Acceleration = 25; // world units per second, each second
constexpr float MaxSpeed = 15;
constexpr float Reach = 0.3f;
} // namespace

void WorldItem::Appear(const SpawnItemEvent& spawned, const std::function<Vector2(Vector2)>& findPlace)
{
    _stack = {spawned.itemId, spawned.amount, spawned.level};
    _reason = spawned.reason;
    GetObject().Get<SpriteRenderer>().SetSprite(NameOf(spawned.itemId));

    _collectionDelay = IsDropped() ? CollectionDelay : 0;
    if (!IsDropped() && spawned.isHopping)
        Hop(spawned, findPlace);
    GetObject().SetLocalScale(Vector2(0));
    _grow = _tweens->Play(*this, ScaleTo(GetObject(), 1), AppearTime, Ease::OutBack).Then([this] {
        if (!_isFlying)
            landed.Notify();
    });
    amountChanged.Notify(0);
}

bool WorldItem::IsDropped() const
{
    return _reason == ItemSpawnReason::InventoryDrop || _reason == ItemSpawnReason::DropItemInHubService;
}

// Up and down again, to one side.
void WorldItem::Hop(const SpawnItemEvent& spawned, const std::function<Vector2(Vector2)>& findPlace)
{
    const float radius = _config->worldSettings.itemLootRadius;
    float side = _random->OnUnitCircle().x * 0.5f;
    float fall = HopHeight;
    if (spawned.isScattered)
    {
        side += _random->Number(-radius, radius);
        fall = _random->Number(spawned.isBelow ? HopHeight : HopHeight - radius, HopHeight + radius);
    }
    GameObject& object = GetObject();
    const Vector2 start = object.GetLocalPosition();
    if (findPlace)
    {
        const Vector2 place = findPlace(start + Vector2(side, HopHeight - fall));
        side = place.x - start.x;
        fall = HopHeight - (place.y - start.y);
    }
    const auto rise = [start](float part) {
        return start.y + HopHeight * Apply(Ease::OutQuad, std::min(part * 2, 1.0f));
    };
    _hop = _tweens->Play(
        *this,
        [&object, start, side, fall, rise](float part) {
            const float down = fall * Apply(Ease::InQuad, std::max(part * 2 - 1, 0.0f));
            object.SetLocalPosition({start.x + side * Apply(Ease::InOutSine, part), rise(part) - down});
        },
        AppearTime, Ease::Linear);
}

void WorldItem::SetAmount(int amount)
{
    const int previous = std::exchange(_stack.amount, std::max(amount, 0));
    amountChanged.Notify(previous);
    if (_stack.amount == 0)
        Vanish();
}

void WorldItem::FlyTo(GameObject& target, std::function<void(WorldItem&)> reached)
{
    _hop.Stop();
    _target = &target;
    _reached = std::move(reached);
    _speed = 0;
    _isFlying = true;
}

void WorldItem::Update()
{
    const float seconds = _clocks->GetDelta();
    _collectionDelay = std::max(_collectionDelay - seconds, 0.0f);
    if (_isFlying)
        Fly(seconds);
}

void WorldItem::Fly(float seconds)
{
    const GameObject* const target = _target.Get();
    if (!target)
    {
        _isFlying = false; // it lies where it is
        return;
    }
    _speed = std::min(_speed + Acceleration * seconds, MaxSpeed);
    const Vector2 way = target->GetPosition() - GetObject().GetPosition();
    const float distance = glm::length(way);
    if (distance > Reach)
    {
        GetObject().SetPosition(GetObject().GetPosition() + way * (std::min(_speed * seconds, distance) / distance));
        return;
    }
    _isFlying = false;
    std::exchange(_reached, nullptr)(*this);
}

void WorldItem::Vanish()
{
    if (auto* const collider = GetObject().Find<Collider>())
        collider->SetEnabled(false);
    _hop.Stop();
    _grow.Stop();
    _tweens->Play(*this, ScaleTo(GetObject(), 0), VanishTime).Then([this] { GetObject().Destroy(); });
}
