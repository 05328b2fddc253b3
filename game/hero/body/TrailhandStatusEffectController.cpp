#include "game/hero/body/TrailhandStatusEffectController.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/scene/ComponentTypes.hpp"
#include "game/progression/StatusEffectsService.hpp"

void TrailhandStatusEffectController::Enter(ComponentTypes& types)
{
    types.Add<TrailhandStatusEffectController>("TrailhandStatusEffectController");
}

void TrailhandStatusEffectController::Construct(StatusEffectsService& effects, const Clocks& clocks)
{
    _effects = &effects;
    _clocks = &clocks;
}

Hold TrailhandStatusEffectController::Enter(StatusEffect effect, StatusEffectAreaType area)
{
    return _areas[{effect, area}].Add("an area");
}

bool TrailhandStatusEffectController::IsIn(StatusEffect effect, StatusEffectAreaType area) const
{
    const auto found = _areas.find({effect, area});
    return found != _areas.end() && found->second.IsHeld();
}

void TrailhandStatusEffectController::Update()
{
    for (const auto& [kind, reasons] : _areas)
    {
        const auto& [effect, area] = kind;
        const bool isWarmed = area == StatusEffectAreaType::Increase && IsIn(effect, StatusEffectAreaType::Decrease);
        if (reasons.IsHeld() && !isWarmed)
            _effects->ChangeStatusEffectValue(effect, _effects->GetChangePerSecond(effect, area) * _clocks->GetDelta());
    }
}
