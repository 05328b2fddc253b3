#include "game/hero/autoloot/TrailhandAutoLootMovementController.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/paths/PathFinder.hpp"
#include "game/config/settings/AutoLootSettings.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/input/InputService.hpp"

namespace
{
constexpr float RecalculateSqrDistance = 0.5f; // that the target went from where the way leads
constexpr float TimeForLastSteps = 0.4f;
constexpr int MostTries = 2; // to get past what holds him up
} // namespace

void TrailhandAutoLootMovementController::SetupNewTarget(AutoLootable& target, std::function<void()> reached)
{
    StopMoving();
    _target = &target;
    _reached = std::move(reached);
    _lastSteps = 0;
    _triesLeft = MostTries;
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
    if (!_inputs->IsPlayerInputEnabled())
        return _trailhand->SetGuide({0, 0});
    const Vector2 here = _trailhand->GetPosition();
    if (_walk.IsGoing() && _walk.IsHeldUp(here, _clocks->GetDelta()))
    {
        if (--_triesLeft < 0)
            return Reach();
        FindWay();
    }
    auto direction = _walk.GetDirection(here, _paths->GetGrid());
    if (_walk.IsGoing() && !direction)
        direction = TakeLastStep(here);
    if (IsClose() || (_walk.IsGoing() && !direction))
        return Reach();
    _trailhand->SetGuide(direction.value_or(Vector2(0)));
}

// Ways keep off what stands around, so an item or a chest beside a rock lies a step further on.
std::optional<Vector2> TrailhandAutoLootMovementController::TakeLastStep(Vector2 here)
{
    _lastSteps += _clocks->GetDelta();
    const AutoLootableType type = _target->GetType();
    if (type == AutoLootableType::Cattle || type == AutoLootableType::Enemy || _lastSteps > TimeForLastSteps)
        return std::nullopt;
    return Normalised(_target->GetLootPosition() - here);
}

void TrailhandAutoLootMovementController::Reach()
{
    const auto reached = std::exchange(_reached, nullptr);
    StopMoving();
    reached();
}
