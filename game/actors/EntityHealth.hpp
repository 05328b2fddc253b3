// How much an actor can still take.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Reasons.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/actors/HealthChange.hpp"

class EntityHealth : public Component
{
public:
    int GetMaxHealth() const { return _maxHealth; }
    int GetCurrentHealth() const { return _currentHealth; }
    int GetRequiredHealthToHaveMax() const { return _maxHealth - _currentHealth; }

    void Change(const HealthChangeData& change);
    // The first call fills it up.
    void SetMaxHealth(int maxHealth, bool shouldHealDifference);
    void ResetHealth(int maxHealth);
    // Damage does nothing, until it is let go.
    Hold MakeInvulnerable(std::string why) { return _invulnerability.Add(std::move(why)); }

    Signal<int> maxHealthChanged;
    // The health before and now, and who did it. Also told if nothing moved.
    Signal<int, int, Component*> healthChanged;

private:
    Needed<EventManager> _events;
    int _maxHealth = 10;
    int _currentHealth = 10;
    bool _isInitialized = false;
    Reasons<> _invulnerability;
};
