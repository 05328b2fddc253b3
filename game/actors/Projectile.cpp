#include "game/actors/Projectile.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/render/Trail.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/actors/PhysicsLayers.hpp"

namespace
{
constexpr double Lifetime = 10;        // for shots that reach nothing
constexpr std::size_t MostHits = 5;    // of one frame
constexpr float EffectSetBack = 0.25f; // from the middle of whoever is hit, towards the shooter
} // namespace

void Projectile::Describe(Fields<Projectile>& fields)
{
    fields.Add<&Projectile::_size>("size");
    fields.Add<&Projectile::_height>("height");
    fields.Add<&Projectile::_opacity>("opacity");
    fields.Add<&Projectile::_fired>("fired");
    fields.Add<&Projectile::_hit>("hit");
    fields.Add<&Projectile::_hitObstacle>("hitObstacle");
}

void Projectile::Awake()
{
    _sprite = GetObject().Find<SpriteRenderer>();
    _trail = GetObject().Find<Trail>();
    _trailOpacity = _trail ? _trail->colour.a : 0;
}

Projectile& Projectile::Shoot(ObjectPools& pools, ProjectileId id, Vector2 from, const Shot& shot)
{
    GameObject& object = pools.Take(TemplateName(GetTemplateName(id)), from);
    pools.ReturnIn(object, Clock::Game, Lifetime);
    auto& projectile = object.Get<Projectile>();
    projectile.Setup(shot);
    return projectile;
}

void Projectile::Setup(const Shot& shot)
{
    _shot = shot;
    _shooter = shot.shooter;
    _flown = 0;
    _damaged.clear();
    GetObject().SetRotation(ToDegrees(std::atan2(shot.velocity.y, shot.velocity.x)));
    SetOpacity(1);
    if (_trail)
        _trail->Clear();
    if (!shot.isSilent)
        Play(_fired, GetObject().GetPosition());
}

void Projectile::Update()
{
    const Vector2 way = _shot.velocity * _clocks->GetDelta();
    if (HitOnWay(way))
        return;
    GetObject().SetPosition(GetObject().GetPosition() + way);
    _flown += glm::length(way);
    if (_shot.maxDistance <= 0)
        return;
    if (_flown >= _shot.maxDistance)
        Despawn();
    else
        SetOpacity(_opacity.Evaluate(_flown / _shot.maxDistance));
}

Vector2 Projectile::GetHeight(float flown) const
{
    const Vector2 own(0, _height);
    return _shot.descent > 0 ? Mix(_shot.hand, own, std::min(flown / _shot.descent, 1.0f)) : own;
}

void Projectile::SetOpacity(float opacity)
{
    if (_sprite)
        _sprite->SetOpacity(opacity);
    if (_trail)
        _trail->colour.a = _trailOpacity * opacity;
}

std::optional<float> Projectile::FindCover(const Physics& physics, const Rect& shot, float degrees, Vector2 way,
                                           std::vector<ColliderHit>& found)
{
    physics.SweepBox(shot, degrees, way, MaskOf(PhysicsLayers::Obstacles), found);
    for (const ColliderHit& hit : found)
        if (const std::string& tag = hit.collider->GetObject().GetTag(); tag == "Wall" || tag == "BigObstacle")
            return hit.distance;
    return std::nullopt;
}

// Walls are found where they stand, below the shot; whoever is behind one is safe. Who stands right before a wall, and
// holds his gun as if it were in it, shoots along it.
bool Projectile::HitOnWay(Vector2 way)
{
    const Vector2 here = GetObject().GetPosition(), height = GetHeight(_flown);
    const Vector2 wayOnGround = way + height - GetHeight(_flown + glm::length(way));
    const float turned = GetObject().GetRotation();
    std::optional<float> wall = FindCover(*_physics, Rect::Around(here - height, _size), turned, wayOnGround, _found);
    if (wall)
        *wall *= glm::length(way) / std::max(glm::length(wayOnGround), 1e-4f);
    _physics->SweepBox(Rect::Around(here, _size), turned, way, MaskOf(PhysicsLayers::Hitboxes), _found, MostHits);
    for (const ColliderHit& hit : _found)
    {
        if (wall && hit.distance > *wall)
            break;
        Entity* const entity = hit.collider->GetObject().FindInParents<Entity>(Search::All);
        if (!entity || !TryHit(*entity))
            continue;
        if (!_shot.penetrates)
            return true;
        break; // one a frame
    }
    if (!wall)
        return false;
    GetObject().SetPosition(here + Normalised(way) * *wall);
    Play(_hitObstacle, GetObject().GetPosition());
    Despawn();
    return true;
}

bool Projectile::TryHit(Entity& entity)
{
    if (!IsAmong(entity.GetEntityType(), _shot.targets) || !entity.IsAlive() ||
        std::find(_damaged.begin(), _damaged.end(), &entity) != _damaged.end())
        return false;
    const Vector2 direction = Normalised(_shot.velocity);
    _damaged.emplace_back(&entity);
    entity.AddKnockback(direction, _shot.knockback);
    Play(_hit, entity.GetPosition() - direction * EffectSetBack);
    entity.ProcessDamage(_shot.damage, _shooter.Get());
    if (!_shot.penetrates)
        Despawn();
    return true;
}

void Projectile::Despawn()
{
    _pools->Return(GetObject());
}

void Projectile::Play(const NameIn<Feedbacks>& feedback, Vector2 at)
{
    if (!feedback.name.empty())
        _feedbacks->Play(*this, feedback, {.at = at});
}
