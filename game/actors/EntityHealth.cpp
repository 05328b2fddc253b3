#include "game/actors/EntityHealth.hpp"

#include "engine/base/EventManager.hpp"
#include "game/actors/Entity.hpp"

void EntityHealth::Change(const HealthChangeData& change)
{
    if (change.processedDelta < 0 && _invulnerability.IsHeld())
        return;
    const int previous = _currentHealth;
    const std::int64_t wanted = std::int64_t{previous} + change.processedDelta;
    _currentHealth = static_cast<int>(std::clamp<std::int64_t>(wanted, 0, _maxHealth));
    const Ref<EntityHealth> self(this);
    EventManager& events = *_events;
    healthChanged.Notify(previous, _currentHealth, change.source.Get());
    if (self)
        events.Raise(HealthFeedbackEvent{change.target, change});
}

void EntityHealth::SetMaxHealth(int maxHealth, bool shouldHealDifference)
{
    int before = std::exchange(_maxHealth, maxHealth);
    if (!std::exchange(_isInitialized, true))
        before = _currentHealth = maxHealth;
    if (maxHealth <= before)
        _currentHealth = std::min(_currentHealth, maxHealth);
    else if (shouldHealDifference)
        _currentHealth += maxHealth - before;
    maxHealthChanged.Notify(maxHealth);
}

void EntityHealth::ResetHealth(int maxHealth)
{
    _currentHealth = maxHealth;
    maxHealthChanged.Notify(maxHealth);
}
