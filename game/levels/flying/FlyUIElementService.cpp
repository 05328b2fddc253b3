#include "game/levels/flying/FlyUIElementService.hpp"

#include "engine/motion/ObjectPools.hpp"
#include "engine/scene/IfThere.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/hero/body/TrailhandStateController.hpp"
#include "game/hero/body/TrailhandVisuals.hpp"

namespace
{
// What was earned at the hero's feet begins at his hat, or the number would cross his face.
Vector2 FindWayPastHero(const TrailhandEntity& hero, Vector2 source)
{
    constexpr float Width = 0.9f, Below = 1.2f;
    const Vector2 hat = hero.GetState().GetCurrentVisuals().GetHatPosition();
    const bool isCovered =
        std::abs(source.x - hat.x) < Width && source.y > hero.GetPosition().y - Below && source.y < hat.y;
    return {0, isCovered ? hat.y - source.y : 0};
}
} // namespace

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
    GameObject& from = source ? *source : hero->GetObject();
    Show("flying-reward", {.sprite = sprite,
                           .amount = amount,
                           .source = &from,
                           .sourceOffset = FindWayPastHero(*hero, from.GetPosition()),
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
