// One change of an actor's health on its way: whoever deals it may add to it, then it is applied and shown.
#pragma once

#include "engine/base/EnumNames.hpp"
#include "engine/scene/Ref.hpp"
#include "game/contracts/ids/CreatureIds.hpp"

#include <functional>
#include <vector>

class Component;
class Entity;

// What can add to a change. They can be joined.
enum class HealthChangeModifierIdentification
{
    None = 0,
    Critical = 1
};

struct HealthChangeData
{
    int baseDelta = 0;     // below 0 for damage
    Ref<Component> source; // who deals damage; none for heals
    Ref<Entity> target;
    int processedDelta = 0; // with all that was added
    int modifiers = 0;      // HealthChangeModifierIdentification, joined

    void AddModifier(HealthChangeModifierIdentification id, int delta)
    {
        processedDelta += delta;
        modifiers |= static_cast<int>(id);
    }
    bool HasModifier(HealthChangeModifierIdentification id) const { return (modifiers & static_cast<int>(id)) != 0; }
};

// Gives what it adds to the change; 0 if it has nothing to do with it.
struct HealthChangeProcessor
{
    HealthChangeModifierIdentification id;
    std::function<int(const HealthChangeData&)> process;
};

// A source of changes that has a say in how large they are.
class IProcessHealthChange
{
public:
    virtual ~IProcessHealthChange() = default;
    virtual const std::vector<HealthChangeProcessor>& GetHealProcessors() const = 0;
    virtual const std::vector<HealthChangeProcessor>& GetDamageProcessors() const = 0;
};

DEFINE_ENUM(TrailhandHealReason, ConsumableItem, Environment, Cheat);

// For the numbers that fly up from whoever is hit or healed.
struct HealthFeedbackEvent
{
    Ref<Entity> entity;
    HealthChangeData change;
};

// The hero was healed, perhaps by nothing at all.
struct TrailhandHealProcessedEvent
{
    TrailhandHealReason reason;
};
