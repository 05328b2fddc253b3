#include "game/actors/Entity.hpp"

#include "engine/physics/Collider.hpp"

namespace
{
void AddModifiers(HealthChangeData& change, const std::vector<HealthChangeProcessor>& processors)
{
    for (const HealthChangeProcessor& processor : processors)
        if (const int delta = processor.process(change))
            change.AddModifier(processor.id, delta);
}

const IProcessHealthChange* FindProcessors(Component* source)
{
    return source ? source->GetClass().As<IProcessHealthChange>(*source) : nullptr;
}
} // namespace

void Entity::Awake()
{
    _spawnPosition = GetPosition();
}

void Entity::OnEnable()
{
    _health->healthChanged.AddListener<&Entity::OnHealthChanged>(this);
}

void Entity::OnDisable()
{
    _health->healthChanged.RemoveListener<&Entity::OnHealthChanged>(this);
}

void Entity::OnHealthChanged(int, int current, Component* source)
{
    if (current == 0 && IsEnabled())
        Kill(source);
}

void Entity::ProcessDamage(int damage, Component* source)
{
    HealthChangeData change{-damage, source, this, -damage};
    if (const auto* const processors = FindProcessors(source))
        AddModifiers(change, processors->GetDamageProcessors());
    const Ref<Entity> self(this);
    _health->Change(change);
    if (self)
        damaged.Notify(change);
}

void Entity::ProcessHeal(int heal, TrailhandHealReason reason, Component* source)
{
    HealthChangeData change{heal, nullptr, this, heal};
    if (const auto* const processors = FindProcessors(source))
        AddModifiers(change, processors->GetHealProcessors());
    EventManager& events = *_events;
    _health->Change(change);
    events.Raise(TrailhandHealProcessedEvent{reason});
}

void Entity::Kill(Component*)
{
    const Ref<Entity> self(this);
    SetEnabled(false);
    SetEntityState(false);
    if (self)
        killed.Notify();
    if (self)
        DisableColliders();
}

void Entity::DestroyEntity()
{
    SetEntityState(false);
    GetObject().Destroy();
}

void Entity::SetEntityState(bool isAlive)
{
    if (std::exchange(_isAlive, isAlive) && !isAlive)
        disabled.Notify(*this);
}

void Entity::AddKnockback(Vector2 direction, const Knockback& knockback)
{
    if (IsEnabled())
        _movement->AddKnockback(direction * knockback.force, knockback.duration);
}

void Entity::DisableColliders()
{
    for (Collider* collider : GetObject().FindAllInChildren<Collider>())
        collider->SetEnabled(false);
}

void Entity::OnContactEnter(const Contact& contact)
{
    if (contact.IsSolid())
        collisionEntered.Notify(contact);
}

Entity* FindDoer(const Component* source)
{
    return source ? source->GetObject().FindInParents<Entity>(Search::All) : nullptr;
}
