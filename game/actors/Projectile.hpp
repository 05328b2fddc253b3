// A shot on its way: straight ahead until it hits somebody it is meant for, something solid, or has flown its range.
// The hero's weapons and the creatures' attacks both shoot with these, which come from a pool.
//
//     Projectile::Shoot(pools, ProjectileId::Bullet, muzzle, {.velocity = aim * 9, .damage = 9, .targets = …});
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/base/Curve.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/render/SpriteRenderer.hpp"
#include "game/actors/Entity.hpp"
#include "game/contracts/Knockback.hpp"
#include "game/contracts/ids/ItemIds.hpp"

class Clocks;
class ObjectPools;
class Trail;

struct Shot
{
    Vector2 velocity{0};
    float maxDistance = 0; // 0: as far as it gets in ten seconds
    Knockback knockback{};
    int damage = 0;
    EntityType targets = EntityType(); // flies past all others
    bool penetrates = false;           // flies on through whom it hits
    Component* shooter = nullptr;      // whose damage it is
    bool isSilent = false;             // whoever fires it says what is heard
    // From where its shooter stands to where it leaves his hand, if that is not at its own height. After `descent`
    // world units it has come down to that.
    Vector2 hand{0};
    float descent = 0;
};

class Projectile : public Component
{
public:
    static void Describe(Fields<Projectile>& fields);

    static Projectile& Shoot(ObjectPools& pools, ProjectileId id, Vector2 from, const Shot& shot);
    // How far a shot of that size gets before a wall, a house or a great rock stops it: what is tagged so. It flies
    // over fences, bushes and crates. `found` is a buffer.
    static std::optional<float> FindCover(const Physics& physics, const Rect& shot, float degrees, Vector2 way,
                                          std::vector<ColliderHit>& found);
    static std::string GetTemplateName(ProjectileId id) { return "projectile-" + std::string(NameOf(id)); }

protected:
    void Awake() override;
    void Update() override;

private:
    void Setup(const Shot& shot);
    // True if that was its end.
    bool HitOnWay(Vector2 way);
    bool TryHit(Entity& entity);
    // From the ground below it, once it has flown so far.
    Vector2 GetHeight(float flown) const;
    void SetOpacity(float opacity);
    void Despawn();
    void Play(const NameIn<Feedbacks>& feedback, Vector2 at);

    Needed<Physics> _physics;
    Needed<const Clocks> _clocks;
    Needed<ObjectPools> _pools;
    Needed<Feedbacks> _feedbacks;
    Ref<SpriteRenderer> _sprite;
    Ref<Trail> _trail;
    float _trailOpacity = 0; // at the shot, before it fades

    Vector2 _size{0.2f, 0.1f};                    // along its flight, and across
    float _height = 0.5f;                         // above the ground, where walls and rocks stand
    Curve _opacity = Curve::Constant(1);          // over its range
    NameIn<Feedbacks> _fired, _hit, _hitObstacle; // none: nothing is shown

    Shot _shot;
    Ref<Component> _shooter; // may die while it flies
    float _flown = 0;
    std::vector<Ref<Entity>> _damaged;
    std::vector<ColliderHit> _found;
};
