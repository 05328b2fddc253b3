#include "game/hero/body/TrailhandStatusEffectsController.hpp"

#include "engine/base/Clocks.hpp"
#include "game/progression/StatusEffectsService.hpp"

Hold TrailhandStatusEffectsController::Enter(StatusEffect effect, StatusEffectAreaType area)
{
    return _areas[{effect, area}].Add("an area");
}

bool TrailhandStatusEffectsController::IsIn(StatusEffect effect, StatusEffectAreaType area) const
{
    const auto found = _areas.find({effect, area});
    return found != _areas.end() && found->second.IsHeld();
}

void TrailhandStatusEffectsController::Update()
{
    for (const auto& [kind, reasons] : _areas)
    {
        const auto& [effect, area] = kind;
        const bool isWarmed = area == StatusEffectAreaType::Increase && IsIn(effect, StatusEffectAreaType::Decrease);
        if (reasons.IsHeld() && !isWarmed)
            _effects->ChangeStatusEffectValue(effect, _effects->GetChangePerSecond(effect, area) * _clocks->GetDelta());
    }
}
