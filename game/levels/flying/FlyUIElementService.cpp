#include "game/levels/flying/FlyUIElementService.hpp"

#include "engine/motion/ObjectPools.hpp"
#include "engine/scene/IfThere.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/hero/TrailhandEntity.hpp"

void FlyUIElementService::AddTarget(FlyUIElementTarget& target)
{
    std::erase_if(_targets, [](const Ref<FlyUIElementTarget>& gone) { return !gone; });
    _targets.emplace_back(&target);
}

FlyUIElementTarget* FlyUIElementService::FindTarget(FlyUIElementReason reason)
{
    for (const Ref<FlyUIElementTarget>& target : _targets)
        if (target && target->GetReason() == reason)
            return target.Get();
    return nullptr;
}

void FlyUIElementService::ShowFromWorld(FlyUIElementReason reason, const std::string& sprite, std::int64_t amount,
                                        const Ref<GameObject>& source)
{
    TrailhandEntity* const hero = _gameplay->GetTrailhandEntity();
    FlyUIElementTarget* const target = FindTarget(reason);
    if (!hero || !target)
        return;
    Show("flying-reward", {.sprite = sprite,
                           .amount = amount,
                           .source = source ? source : Ref<GameObject>(&hero->GetObject()),
                           .target = &target->GetPlace(),
                           .arrived = IfThere<&FlyUIElementTarget::React>(target)});
}

void FlyUIElementService::Show(const TemplateName& look, FlyUIElementData data, GameObject* canvas)
{
    auto& flight = _pools->Take(look, std::nullopt, canvas).Get<FlyUIElement>();
    flight.Fly(std::move(data));
    std::erase_if(_flights, [](const Ref<FlyUIElement>& gone) { return !gone; });
    if (std::ranges::find(_flights, &flight, &Ref<FlyUIElement>::Get) == _flights.end())
        _flights.emplace_back(&flight);
}

bool FlyUIElementService::IsRewardFlying() const
{
    return std::ranges::any_of(_flights,
                               [](const Ref<FlyUIElement>& flight) { return flight && flight->IsFlyingToDisplay(); });
}
