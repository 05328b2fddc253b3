#include "game/creatures/NonPlayerEntity.hpp"

#include "engine/base/Rounding.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "game/actors/AutoLootable.hpp"
#include "game/actors/EntityVisuals.hpp"
#include "game/config/rows/CreatureRows.hpp"
#include "game/config/settings/WorldSettings.hpp"
#include "game/contracts/Actors.hpp"
#include "game/creatures/NonPlayerEntitySensor.hpp"

namespace
{
bool IsTrailhands(const Component* source)
{
    const Entity* const doer = FindDoer(source);
    return doer && doer->GetEntityType() == EntityType::Trailhand;
}
} // namespace

void NonPlayerEntity::Describe(Fields<NonPlayerEntity>& fields)
{
    fields.Add<&NonPlayerEntity::_instead>("instead");
}

const NameIn<Feedbacks>& NonPlayerEntity::FindFeedback(const NameIn<Feedbacks>& usual) const
{
    const auto other = _instead.find(usual.name);
    return other == _instead.end() ? usual : other->second;
}

void NonPlayerEntity::Setup(const CreatureRow& settings, int level)
{
    _settings = &settings;
    _level = level;
    _levelScale = _config->GetCreatureScale(level);
    _behaviours->GetBlackboard().SetRecord("Row", settings);
}

int NonPlayerEntity::GetScaledSetting(int value) const
{
    return static_cast<int>(RoundHalfToEven(_levelScale * static_cast<float>(value)));
}

void NonPlayerEntity::Awake()
{
    Entity::Awake();
    _cullable->becameVisible.AddListener<&NonPlayerEntity::OnBecameVisible>(this);
    _cullable->becameInvisible.AddListener<&NonPlayerEntity::OnBecameInvisible>(this);
    GetEvents().Raise(NonPlayerEntitySpawnedEvent{this});
}

void NonPlayerEntity::Start()
{
    GetHealth().SetMaxHealth(GetScaledSetting(_settings->healthMax), false);
    _visuals->GetAnimator().SetFloat(EntityAnimation::WarnedAnimationSpeed, _settings->warnedAnimationSpeedMultiplier);
}

void NonPlayerEntity::OnDestroy()
{
    GetEvents().Raise(NonPlayerEntityDestroyedEvent{this, GetEntityType()});
}

void NonPlayerEntity::ProcessDamage(int damage, Component* source)
{
    _wasDamagedByTrailhand = _wasDamagedByTrailhand || IsTrailhands(source);
    Entity::ProcessDamage(damage, source);
}

void NonPlayerEntity::Kill(Component* source)
{
    Entity::Kill(source);
    StopBehaviours();
    SetLootable(false);
    _feedbacks->Play(*this, "defeated", {.at = GetPosition()});
    GetEvents().Raise(NonPlayerEntityKilledEvent{*this, GetEntityType(), IsTrailhands(source)});
    _cleanUp = _calls->In(*this, Clock::Real, _config->worldSettings.timeToCleanupEntityCorpses, [this] {
        if (!_cullable->IsSeen())
            DestroyEntity();
    });
}

void NonPlayerEntity::SetLootable(bool isLootable)
{
    if (auto* const lootable = GetObject().FindInChildren<AutoLootable>(Search::All))
        lootable->SetLootable(isLootable);
}

void NonPlayerEntity::StopBehaviours()
{
    _locomotion->Disable();
    _behaviours->Stop();
}

void NonPlayerEntity::MoveToSpawnPosition()
{
    _locomotion->StopMoving();
    _sensor->ForceLoseTarget();
    GetObject().SetPosition(GetSpawnPosition());
}

void NonPlayerEntity::OnTrailhandSpawn(const TrailhandSpawnEvent&)
{
    if (std::exchange(_isTrailhandRespawning, false) && IsAlive() && _settings)
    {
        GetHealth().ResetHealth(GetScaledSetting(_settings->healthMax));
        MoveToSpawnPosition();
    }
}

// --- out of sight

void NonPlayerEntity::SetCollidersState(bool isOn)
{
    _hasColliders = isOn;
    ApplyCollidersState(isOn);
}

void NonPlayerEntity::ApplyCollidersState(bool isOn)
{
    _collider->SetState(isOn);
    _hitbox->SetState(isOn);
}

void NonPlayerEntity::OnBecameVisible()
{
    if (TryCleanUp())
        return;
    // Whom nobody has seen yet is at home and well: thousands need not hear of the hero's ways.
    GetEvents().AddListener<&NonPlayerEntity::OnTrailhandKilled>(this);
    GetEvents().AddListener<&NonPlayerEntity::OnFastTravelStarted>(this);
    GetEvents().AddListener<&NonPlayerEntity::OnTrailhandSpawn>(this);
    ApplyCollidersState(_hasColliders);
    GetObject().SetActive(true);
}

void NonPlayerEntity::OnBecameInvisible()
{
    if (TryCleanUp())
        return;
    ApplyCollidersState(false);
    GetObject().SetActive(false);
}

// True for the dead, who are neither woken nor put to sleep. They lie for a while, and for as long as somebody looks.
bool NonPlayerEntity::TryCleanUp()
{
    if (IsAlive())
        return false;
    if (!_cleanUp.IsPending())
        DestroyEntity();
    return true;
}
