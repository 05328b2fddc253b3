#include "game/hero/gathering/TrailhandGatherController.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/physics/Physics.hpp"
#include "game/actors/AutoLootable.hpp"
#include "game/actors/PhysicsLayers.hpp"
#include "game/config/rows/WorldRows.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/contracts/Toasts.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/hero/body/TrailhandStateController.hpp"
#include "game/hero/weapons/TrailhandWeaponController.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"

namespace
{
constexpr double MinTimeBetweenMissingToolNotifications = 5;
constexpr float Behind = 0.3f; // above its foot
constexpr float RoomToStand = 0.3f;
constexpr float StepTime = 0.2f;

std::string_view GetToolName(ItemSpecificType tool, const Localization& texts)
{
    return texts.Get(tool == ItemSpecificType::Axe ? "TOOL_TYPE_AXE" : "TOOL_TYPE_PICKAXE");
}
} // namespace

void TrailhandGatherController::Awake()
{
    _states.AddState(State::Idle, [this] { idleStarted.Notify(*this); });
    _states.AddState(
        State::PreparingGathering,
        [this] {
            _gathersAt = _clocks->Get(Clock::Game) +
                         static_cast<double>(_trailhand->GetTrailhandSettings().timeBetweenStopAndStartGathering);
        },
        [this] {
            if (_clocks->Get(Clock::Game) >= _gathersAt)
                _states.SetState(_target ? State::Gathering : State::Idle);
        });
    _states.AddState(
        State::Gathering, [this] { Gather(); },
        [this] {
            if (!_target)
                _states.SetState(State::GatheringInterrupted);
        });
    _states.AddState(State::GatheringFinished, [this] { Finish(); });
    _states.AddState(State::GatheringInterrupted, [this] { Abandon(); });
    _states.SetState(State::Idle);
}

void TrailhandGatherController::OnEnable()
{
    _events->AddListener<&TrailhandGatherController::OnStopped>(this);
    _events->AddListener<&TrailhandGatherController::OnExited>(this);
    _events->AddListener<&TrailhandGatherController::OnGathered>(this);
    _events->AddListener<&TrailhandGatherController::OnEquipmentChanged>(this);
}

void TrailhandGatherController::OnDisable()
{
    _events->RemoveListener<&TrailhandGatherController::OnStopped>(this);
    _events->RemoveListener<&TrailhandGatherController::OnExited>(this);
    _events->RemoveListener<&TrailhandGatherController::OnGathered>(this);
    _events->RemoveListener<&TrailhandGatherController::OnEquipmentChanged>(this);
    Interrupt();
}

// --- where he stands

void TrailhandGatherController::OnStopped(const TrailhandStoppedInItemSourceEvent& event)
{
    if (std::ranges::find(_inRange, &event.source, &Ref<IItemSource>::Get) == _inRange.end())
        _inRange.emplace_back(&event.source);
}

void TrailhandGatherController::OnExited(const TrailhandExitedItemSourceEvent& event)
{
    const bool isTarget = _target == &event.source;
    std::erase_if(_inRange, [&](const Ref<IItemSource>& each) { return !each || each == &event.source; });
    if (isTarget)
        Interrupt();
}

// Also when one tool takes the place of another: then he has it, and works on.
void TrailhandGatherController::OnEquipmentChanged(const EquipmentChangedEvent&)
{
    if (_target && !HasTool(_target->GetRow().gatherToolType))
        Interrupt();
}

// --- whether he can

bool TrailhandGatherController::HasTool(ItemSpecificType tool) const
{
    return GetToolPower(tool) > 0 && _equipment->FindStack(tool);
}

int TrailhandGatherController::GetToolPower(ItemSpecificType tool) const
{
    switch (tool)
    {
    case ItemSpecificType::Hand:
        return _stats->GetHandPower();
    case ItemSpecificType::Axe:
        return _stats->GetAxePower();
    case ItemSpecificType::Pick:
        return _stats->GetPickPower();
    default:
        return 0;
    }
}

bool TrailhandGatherController::CanBeInterruptedBySkill(const ITrailhandSkill& other) const
{
    return dynamic_cast<const TrailhandWeaponController*>(&other) != nullptr;
}

bool TrailhandGatherController::TryPerform()
{
    std::erase_if(_inRange, [](const Ref<IItemSource>& each) { return !each || each->IsGathered(); });
    if (_inRange.empty())
        return false;
    const auto workable =
        std::ranges::find_if(_inRange, [this](const auto& each) { return HasTool(each->GetRow().gatherToolType); });
    if (workable == _inRange.end())
    {
        TellMissingTool(*_inRange.front());
        return false;
    }
    _target = *workable;
    _states.SetState(State::PreparingGathering);
    return true;
}

void TrailhandGatherController::TellMissingTool(IItemSource& source)
{
    const double now = _clocks->Get(Clock::Game);
    if (_lastToldSource == &source && now < _lastToldAt + MinTimeBetweenMissingToolNotifications)
        return;
    _lastToldSource = &source;
    _lastToldAt = now;
    const std::string_view tool = GetToolName(source.GetRow().gatherToolType, *_texts);
    _events->Ask(TrailhandInfoToastRequestEvent{.text = _texts->Format("TOAST_NO_TOOL_EQUIPPED", {tool})});
}

// --- at work

void TrailhandGatherController::Gather()
{
    const ItemSpecificType tool = _target->GetRow().gatherToolType;
    _onFoot = _state->KeepOnFoot("he gathers");
    _state->SetLookDirection(_target->GetSourcePosition().x > _trailhand->GetPosition().x);
    _trailhand->GetMovement().ResetVelocities();
    StepBeside(*_target);
    _target->Gather(GetToolPower(tool));
    SetToolAtWork(tool);
}

// Who comes from above would stand behind the crown, and strike the air over the trunk.
void TrailhandGatherController::StepBeside(const IItemSource& source)
{
    const Vector2 here = _trailhand->GetPosition(), foot = source.GetSourcePosition();
    const auto* const lootable = source.GetSourceObject().FindInChildren<AutoLootable>(Search::All);
    if (here.y <= foot.y + Behind || !lootable)
        return;
    const Vector2 left = lootable->GetLootPosition(), right(2 * foot.x - left.x, left.y);
    const bool isNearerLeft = here.x < foot.x;
    for (const Vector2 place : {isNearerLeft ? left : right, isNearerLeft ? right : left})
    {
        if (!_physics->IsCircleFree(place, RoomToStand, MaskOf(PhysicsLayers::Obstacles, PhysicsLayers::Water)))
            continue;
        _step = _tweens->Play(*this, MoveTo(_trailhand->GetObject(), place), StepTime, Ease::OutQuad);
        return _state->SetLookDirection(foot.x > place.x);
    }
}

void TrailhandGatherController::SetToolAtWork(ItemSpecificType tool)
{
    _toolAtWork = tool;
    toolAtWorkChanged.Notify(tool);
}

void TrailhandGatherController::Interrupt()
{
    if (_states.GetState() == State::PreparingGathering)
        _states.SetState(State::Idle);
    else if (_states.GetState() == State::Gathering && !(_target && _target->IsGathered()))
        _states.SetState(State::GatheringInterrupted);
}

void TrailhandGatherController::StopGather()
{
    if (_target)
        _target->StopGather();
    SetToolAtWork(ItemSpecificType::None);
}

void TrailhandGatherController::Abandon()
{
    StopGather();
    _step.Stop();
    _target = nullptr;
    _states.SetState(State::Idle);
    _onFoot.Release();
}

void TrailhandGatherController::OnGathered(const ItemSourceGatheringFinishedEvent& event)
{
    if (_target == &event.source && _states.GetState() == State::Gathering)
        _states.SetState(State::GatheringFinished);
}

// He stays beside what he has felled until he moves on.
void TrailhandGatherController::Finish()
{
    _trailhand->GetMovement().movementStarted.AddListener<&TrailhandGatherController::OnMovementStarted>(this);
    StopGather();
    _target->GiveLoot();
    _target = nullptr;
    _states.SetState(State::Idle);
}

void TrailhandGatherController::OnMovementStarted()
{
    _trailhand->GetMovement().movementStarted.RemoveListener<&TrailhandGatherController::OnMovementStarted>(this);
    _onFoot.Release();
}
