// A creature the hero meets: cattle, a predator, an outlaw. It lives by its row of the balance and its level, does what
// its behaviour tree says, sleeps while nobody sees it, and goes home when the hero comes back from the dead.
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/base/DelayedCalls.hpp"
#include "engine/behaviour/BehaviourTree.hpp"
#include "game/actors/CullableTarget.hpp"
#include "game/actors/Entity.hpp"
#include "game/actors/EntityParts.hpp"
#include "game/actors/Locomotion.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/CreatureRows.hpp"
#include "game/contracts/Actors.hpp"
#include "game/contracts/Levels.hpp"

class EntityVisuals;
class Feedbacks;
class NonPlayerEntitySensor;

class NonPlayerEntity : public Entity
{
public:
    using Base = NonPlayerEntity;
    static void Describe(Fields<NonPlayerEntity>& fields);

    // Once, by its factory, before its first frame.
    void Setup(const CreatureRow& settings, int level);

    NonPlayerEntityId GetId() const { return _settings->nonPlayerEntityId; }
    BiomeId GetBiomeId() const { return _settings->biome; }
    const CreatureRow& GetSettings() const { return *_settings; }
    int GetLevel() const { return _level; }
    // Health and damages grow with the level; halves go to the even neighbour.
    int GetScaledSetting(int value) const;

    NonPlayerEntitySensor& GetSensor() const { return *_sensor; }
    Locomotion& GetLocomotion() const { return *_locomotion; }
    EntityCollider& GetEntityCollider() const { return *_collider; }
    CullableTarget& GetCullableTarget() const { return *_cullable; }
    bool WasDamagedByTrailhand() const { return _wasDamagedByTrailhand; }

    bool IsDetectable() const override { return _hitbox->IsActive(); }
    void ProcessDamage(int damage, Component* source) override;
    void Kill(Component* source) override;

    // What all creatures do in one way, some are heard to do in another: a snake does not growl.
    const NameIn<Feedbacks>& FindFeedback(const NameIn<Feedbacks>& usual) const;

    void StopBehaviours();
    // Off while it hides. Out of sight they are off in any case.
    void SetCollidersState(bool isOn);
    void SetHitboxActive(bool isActive) { _hitbox->SetActive(isActive); }
    virtual void MoveToSpawnPosition();

    // While it bites. Its kind wait until it is done, so that a pack is many bites, and not one big one.
    bool IsBiting() const { return _isBiting; }
    void SetBiting(bool isBiting) { _isBiting = isBiting; }

    // On which layer it charges.
    virtual int GetChargeColliderLayer() const = 0;

protected:
    // Whether the hero may come for it by himself.
    void SetLootable(bool isLootable);

    void Awake() override;
    void Start() override;
    void OnDestroy() override;

private:
    void OnBecameVisible();
    void OnBecameInvisible();
    void ApplyCollidersState(bool isOn);
    bool TryCleanUp();
    void OnTrailhandKilled(const TrailhandKilledEvent&) { _isTrailhandRespawning = true; }
    void OnFastTravelStarted(const FastTravelStartedEvent&) { _isTrailhandRespawning = true; }
    void OnTrailhandSpawn(const TrailhandSpawnEvent& event);

    Needed<const Config> _config;
    Needed<EntityCollider> _collider;
    Needed<EntityHitbox> _hitbox;
    Needed<EntityVisuals> _visuals;
    Needed<Locomotion> _locomotion;
    Needed<BehaviourTree> _behaviours;
    Needed<CullableTarget> _cullable;
    Needed<NonPlayerEntitySensor> _sensor;
    Needed<DelayedCalls> _calls;
    Needed<Feedbacks> _feedbacks;

    std::map<std::string, NameIn<Feedbacks>> _instead; // by the usual one
    const CreatureRow* _settings = nullptr;
    int _level = 0;
    float _levelScale = 1;
    DelayedCall _cleanUp;      // once it is dead
    bool _hasColliders = true; // as its behaviour wants it
    bool _wasDamagedByTrailhand = false;
    bool _isTrailhandRespawning = false;
    bool _isBiting = false;
};
