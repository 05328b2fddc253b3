#include "game/world/companions/CompanionEntity.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/hero/TrailhandEntity.hpp"

namespace
{
constexpr float AskAnew = 0.7f; // after the target has gone so far
}

void CompanionEntity::Describe(Fields<CompanionEntity>& fields)
{
    fields.Add<&CompanionEntity::_id>("companion");
}

TrailhandEntity* CompanionEntity::GetTrailhand() const
{
    return _gameplay->GetTrailhandEntity();
}

void CompanionEntity::SetMovementSpeed(float speed)
{
    _locomotion->SetSpeed(speed);
}

void CompanionEntity::MoveTo(std::function<std::optional<Vector2>()> target, std::function<void()> reached)
{
    StopMoving();
    _target = std::move(target);
    _reached = std::move(reached);
}

void CompanionEntity::StopMoving()
{
    _target = nullptr;
    _locomotion->StopMoving();
}

void CompanionEntity::Reach()
{
    StopMoving();
    if (const auto reached = std::exchange(_reached, nullptr))
        reached();
}

void CompanionEntity::Update()
{
    if (!_target)
        return;
    const auto place = _target();
    if (!place)
        return StopMoving();
    if (glm::distance(GetPosition(), *place) <= _closeEnough)
        return Reach();
    // It may have been near enough, and pushed away again before this step.
    if (_locomotion->IsOnItsWay() && glm::distance(_askedFor, *place) < AskAnew)
        return;
    _askedFor = *place;
    _locomotion->MoveToPosition(*place, [this] { Reach(); });
}

void CompanionEntity::TeleportTo(Vector2 place)
{
    StopMoving();
    GetObject().SetPosition(place);
    _feedbacks->Play(*this, "appear", {.at = place});
}
