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
    _pools->Take(look, std::nullopt, canvas).Get<FlyUIElement>().Fly(std::move(data));
}
