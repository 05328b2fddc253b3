// An actor of a level: the hero, a cow, a wolf, an outlaw, the mule. It lives, can be hurt, healed and pushed, and
// tells when it is out of play. Its template is an actor with a Body, an EntityMovement and an EntityHealth.
#pragma once

#include "engine/physics/ContactListener.hpp"
#include "game/actors/EntityHealth.hpp"
#include "game/actors/EntityMovement.hpp"
#include "game/contracts/Knockback.hpp"

class Entity : public Component, public ContactListener
{
public:
    virtual EntityType GetEntityType() const = 0;
    // Whether creatures and detectors may notice it.
    virtual bool IsDetectable() const { return true; }

    bool IsAlive() const { return _isAlive; }
    bool IsInPlay() const { return _isAlive && IsRunning(); }
    Vector2 GetPosition() const { return GetObject().GetPosition(); }
    Vector2 GetVelocity() const { return _movement->GetVelocity(); }
    Vector2 GetSpawnPosition() const { return _spawnPosition; }
    void SetSpawnPosition(Vector2 position) { _spawnPosition = position; }
    Body& GetBody() const { return *_body; }
    EntityMovement& GetMovement() const { return *_movement; }
    EntityHealth& GetHealth() const { return *_health; }

    virtual void ProcessDamage(int damage, Component* source);
    void ProcessHeal(int heal, TrailhandHealReason reason, Component* source);
    virtual void Kill(Component* source);
    // Away with it, without dying.
    void DestroyEntity();
    // Out of play and back, for those that hide.
    void SetEntityState(bool isAlive);

    void Flash(const Colour& colour) { flashed.Notify(colour); }
    // Only while it lives.
    void AddKnockback(Vector2 direction, const Knockback& knockback);
    void DisableColliders();

    // Once each time it is out of play: killed, destroyed or hidden.
    Signal<Entity&> disabled;
    Signal<> killed;
    Signal<const HealthChangeData&> damaged;
    Signal<const Colour&> flashed;
    Signal<const Contact&> collisionEntered;

    void OnContactEnter(const Contact& contact) override;

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;

    EventManager& GetEvents() const { return *_events; }

private:
    void OnHealthChanged(int previous, int current, Component* source);

    Needed<Body> _body;
    Needed<EntityMovement> _movement;
    Needed<EntityHealth> _health;
    Needed<EventManager> _events;
    Vector2 _spawnPosition{0};
    bool _isAlive = true;
};

// Whose deed it was, of a source of damage. Null if it belongs to nobody.
Entity* FindDoer(const Component* source);
