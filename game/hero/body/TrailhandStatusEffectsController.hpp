// Where the hero stands in the cold, or at a fire, and what that does to him as long as he stays.
#pragma once

#include "engine/base/Reasons.hpp"
#include "engine/scene/Component.hpp"
#include "game/contracts/StatusEffects.hpp"

#include <map>

class Clocks;
class StatusEffectsService;

class TrailhandStatusEffectsController : public Component
{
public:
    // He is in such an area until the hold is let go. One that takes away wins over any number that add.
    Hold Enter(StatusEffect effect, StatusEffectAreaType area);
    bool IsIn(StatusEffect effect, StatusEffectAreaType area) const;

protected:
    void Update() override;

private:
    Needed<StatusEffectsService> _effects;
    Needed<const Clocks> _clocks;
    std::map<std::pair<StatusEffect, StatusEffectAreaType>, Reasons<>> _areas;
};
