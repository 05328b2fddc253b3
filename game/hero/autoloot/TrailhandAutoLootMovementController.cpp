#include "game/hero/autoloot/TrailhandAutoLootMovementController.hpp"

#include "engine/paths/PathFinder.hpp"
#include "game/config/Config.hpp"
#include "game/config/settings/AutoLootSettings.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/input/InputService.hpp"

namespace
{
constexpr float RecalculateSqrDistance = 0.5f; // that the target went from where the way leads
} // namespace

void TrailhandAutoLootMovementController::SetupNewTarget(AutoLootable& target, std::function<void()> reached)
{
    StopMoving();
    _target = &target;
    _reached = std::move(reached);
    FindWay();
}

void TrailhandAutoLootMovementController::StopMoving()
{
    _target = nullptr;
    _walk.Stop();
    _paths->Cancel(_question);
    _trailhand->SetGuide({0, 0});
}

// He goes on along the old way until the new one is known.
void TrailhandAutoLootMovementController::FindWay()
{
    _targetPosition = _target->GetLootPosition();
    _paths->Cancel(_question);
    _question = _paths->Find(*this, _trailhand->GetPosition(), _targetPosition,
                             [this](Path path) { _walk.Begin(std::move(path)); });
}

bool TrailhandAutoLootMovementController::IsClose() const
{
    return glm::distance(_target->GetLootPosition(), _trailhand->GetPosition()) <=
           _config->autoLootSettings.autoLootMovementCloseEnoughDistance;
}

void TrailhandAutoLootMovementController::Update()
{
    if (!_target)
        return _trailhand->SetGuide({0, 0});
    const Vector2 moved = _target->GetLootPosition() - _targetPosition;
    if (glm::dot(moved, moved) >= RecalculateSqrDistance)
        FindWay();
    const bool isThere = IsClose();
    const auto direction = _walk.GetDirection(_trailhand->GetPosition(), _paths->GetGrid());
    if (isThere || (_walk.IsGoing() && !direction))
    {
        const auto reached = std::exchange(_reached, nullptr);
        StopMoving();
        return reached();
    }
    _trailhand->SetGuide(direction && _inputs->IsPlayerInputEnabled() ? *direction : Vector2(0));
}
