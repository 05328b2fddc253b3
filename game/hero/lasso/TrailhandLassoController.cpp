#include "game/hero/lasso/TrailhandLassoController.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/DelayedCalls.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/base/Random.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/render/Line.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/scene/Templates.hpp"
#include "game/actors/PhysicsLayers.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/HeroRows.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/contracts/Actors.hpp"
#include "game/contracts/Experience.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/contracts/Toasts.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/creatures/CattleEntity.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/hero/body/TrailhandStateController.hpp"
#include "game/hero/body/TrailhandVisuals.hpp"
#include "game/hero/lasso/Lasso.hpp"
#include "game/hero/lasso/LassoRope.hpp"
#include "game/hero/lasso/LassoTargetReticle.hpp"
#include "game/hero/lasso/TrailhandLassoTargetChecker.hpp"
#include "game/hero/weapons/TrailhandWeaponController.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"

namespace
{
constexpr const char* LassoSpeedMultiplier = "LassoSpeedMultiplier";
constexpr float RangeFadeTime = 0.25f;
constexpr float RangeOpacity = 0.5f;

GameObject* FindBody(const CattleEntity& cattle)
{
    const auto* const visuals = cattle.GetObject().FindInChildren<EntityVisuals>();
    return visuals ? &visuals->GetBody() : nullptr;
}
} // namespace

void TrailhandLassoController::Describe(Fields<TrailhandLassoController>& fields)
{
    fields.Add<&TrailhandLassoController::_ropeTemplate>("rope");
    fields.Add<&TrailhandLassoController::_targetChecker>("targetChecker");
    fields.Add<&TrailhandLassoController::_reticle>("reticle");
    fields.Add<&TrailhandLassoController::_lasso>("lasso");
    fields.Add<&TrailhandLassoController::_range>("range").Optional();
    fields.Add<&TrailhandLassoController::_rangeColour>("rangeColour");
    fields.Add<&TrailhandLassoController::_rangeColourForAll>("rangeColourForAll");
    fields.Add<&TrailhandLassoController::_toastStrongerLassoDelay>("toastStrongerLassoDelay");
}

void TrailhandLassoController::Awake()
{
    AddStates();
    _states.SetState(State::Idle);
}

void TrailhandLassoController::AddStates()
{
    _states.AddState(State::Idle, [this] {
        idleStarted.Notify(*this);
        SetSpinning(false);
        FadeRange(false);
    });
    _states.AddState(
        State::PreparingToSpin,
        [this] {
            _timer = 0;
            FadeRange(true);
        },
        [this] {
            if (_cattleInRange.empty())
                _states.SetState(State::PreparingToIdle);
            else if ((_timer += _clocks->GetDelta()) >= _trailhand->GetTrailhandSettings().lassoTimeBeforeSpinning)
                _states.SetState(State::Spinning);
        });
    _states.AddState(State::Spinning, [this] { StartSpinning(); }, [this] { UpdateSpinning(); });
    _states.AddState(State::Throwing, [this] { StartThrowing(); });
    _states.AddState(State::Returning);
    _states.AddState(
        State::PreparingToIdle,
        [this] {
            _timer = 0;
            _reticle->Hide(0);
        },
        [this] {
            if ((_timer += _clocks->GetDelta()) >= _trailhand->GetTrailhandSettings().lassoTimeBeforeGoingBackToIdle)
                _states.SetState(State::Idle);
        });
}

void TrailhandLassoController::OnEnable()
{
    _targetChecker->cattleEntityEnteredRange.AddListener<&TrailhandLassoController::OnCattleEnteredRange>(this);
    _targetChecker->cattleEntityLeftRange.AddListener<&TrailhandLassoController::OnCattleLeftRange>(this);
    _events->AddListener<&TrailhandLassoController::OnEquipmentChanged>(this);
    _events->AddListener<&TrailhandLassoController::OnHorseChanged>(this);
    _events->AddListener<&TrailhandLassoController::OnStatChanged>(this);
    _events->AddListener<&TrailhandLassoController::OnFastTravelStarted>(this);
}

void TrailhandLassoController::OnDisable()
{
    _events->RemoveListener<&TrailhandLassoController::OnEquipmentChanged>(this);
    _events->RemoveListener<&TrailhandLassoController::OnHorseChanged>(this);
    _events->RemoveListener<&TrailhandLassoController::OnStatChanged>(this);
    _events->RemoveListener<&TrailhandLassoController::OnFastTravelStarted>(this);
}

void TrailhandLassoController::Start()
{
    const ItemInfo lasso = _equipment->GetInfo(ItemSpecificType::Lasso);
    SetupLasso(lasso ? lasso.item->itemId : ItemId::None);
}

void TrailhandLassoController::Update()
{
    _states.Update();
}

void TrailhandLassoController::SetupLasso(ItemId lasso)
{
    _currentLasso = lasso;
    if (lasso == ItemId::None)
        return;
    _ropePattern = std::string(NameOf(lasso)) + "_InGame";
    _lasso->SetupVisuals(_ropePattern);
}

// --- the skill

bool TrailhandLassoController::TryPerform()
{
    if (IsOverCapacityLimit())
        return false;
    _target = FindTarget();
    if (!_target)
        return false;
    if (_currentLasso == ItemId::None)
    {
        TellMissingLasso();
        return false;
    }
    _states.SetState(State::PreparingToSpin);
    return true;
}

// Once for each herd that he comes to.
void TrailhandLassoController::TellMissingLasso()
{
    if (!std::exchange(_wasToldOfLasso, true))
        _events->Ask(
            TrailhandInfoToastRequestEvent{_texts->Format("TOAST_NO_TOOL_EQUIPPED", {_texts->Get("TOOL_TYPE_LASSO")})});
}

void TrailhandLassoController::Interrupt()
{
    if (_states.GetState() == State::PreparingToSpin || _states.GetState() == State::Spinning)
        StopSpinning();
}

void TrailhandLassoController::SetSpinning(bool isSpinning)
{
    _isSpinning = isSpinning;
    lassoSpinStateChanged.Notify(isSpinning);
}

void TrailhandLassoController::StopSpinning()
{
    _lasso->CancelSpin();
    SetSpinning(false);
    _states.SetState(State::PreparingToIdle);
    _spinFeedback.Stop();
}

void TrailhandLassoController::CancelSpinAndGoToIdle()
{
    if (_states.GetState() == State::Idle)
        return;
    _reticle->Hide(0);
    _lasso->CancelSpin();
    _spinFeedback.Stop();
    _states.SetState(State::Idle);
}

void TrailhandLassoController::FadeRange(bool isVisible)
{
    if (!_range)
        return;
    _range->SetEnabled(true);
    _rangeFade.Stop();
    if (isVisible)
        _range->colour = (CatchesAll() ? _rangeColourForAll : _rangeColour).WithOpacity(_range->colour.a);
    const float from = _range->colour.a, to = isVisible ? RangeOpacity : 0;
    const auto fade = [this, from, to](float part) {
        _range->colour.a = Mix(from, to, part);
    };
    _rangeFade = _tweens->Play(*this, fade, RangeFadeTime, Ease::InOutSine).Then([this, isVisible] {
        _range->SetEnabled(isVisible);
    });
}

// --- whom it is for

bool TrailhandLassoController::CanBeCaught(const CattleEntity& cattle) const
{
    return cattle.IsInPlay() && !cattle.IsAttached() && !cattle.IsDomesticated();
}

bool TrailhandLassoController::IsStrongEnoughFor(const CattleEntity& cattle) const
{
    return _stats->GetLassoPower() >= cattle.GetSettings().lassoResistance;
}

// The nearest one that he can see. She may have died or been roped by another since she came near.
CattleEntity* TrailhandLassoController::FindTarget() const
{
    const Vector2 here = GetObject().GetPosition();
    CattleEntity* nearest = nullptr;
    float distance = std::numeric_limits<float>::max();
    for (const Ref<CattleEntity>& each : _cattleInRange)
    {
        CattleEntity* const cattle = each.Get();
        if (!cattle || !CanBeCaught(*cattle))
            continue;
        const Vector2 there = cattle->GetPosition();
        const float away = glm::distance(here, there);
        if (away < distance && !_physics->FindOnLine(here, there, MaskOf(PhysicsLayers::Obstacles)))
        {
            nearest = cattle;
            distance = away;
        }
    }
    return nearest;
}

void TrailhandLassoController::OnCattleEnteredRange(CattleEntity& cattle)
{
    if (std::find(_cattleInRange.begin(), _cattleInRange.end(), &cattle) == _cattleInRange.end())
        _cattleInRange.emplace_back(&cattle);
}

void TrailhandLassoController::OnCattleLeftRange(CattleEntity& cattle)
{
    std::erase_if(_cattleInRange, [&](const Ref<CattleEntity>& each) { return !each || each == &cattle; });
    if (_cattleInRange.empty())
        _wasToldOfLasso = false;
}

// --- the throw

void TrailhandLassoController::StartSpinning()
{
    if (!_target)
        return StopSpinning();
    SetSpinning(true);
    _reticle->SetTargetAndShow(_target->GetObject(), IsStrongEnoughFor(*_target));
    _lasso->Spin();
    UpdateTimeToLock();
    _timer = 0;
    _spinFeedback = _feedbacks->Play(*this, "lasso-spin", {.at = GetObject().GetPosition()});
}

void TrailhandLassoController::UpdateTimeToLock()
{
    if (_target)
        _timeToLock = _target->GetSettings().timeToCatch * _stats->GetLassoingSpeedMultiplier();
}

void TrailhandLassoController::UpdateSpinning()
{
    if (!_target || std::find(_cattleInRange.begin(), _cattleInRange.end(), _target) == _cattleInRange.end())
        return StopSpinning();
    _timer += _clocks->GetDelta();
    const float progress = _timeToLock > 0 ? std::min(_timer / _timeToLock, 1.0f) : 1;
    _reticle->SetProgress(progress);
    if (progress >= 1)
        _states.SetState(State::Throwing);
}

void TrailhandLassoController::StartThrowing()
{
    SetSpinning(false);
    _lasso->Throw(*_target, [this] { FinishThrow(); });
    _reticle->Hide(0.25f);
    _spinFeedback.Stop();
    _feedbacks->Play(*this, "lasso-throw", {.at = GetObject().GetPosition()});
}

void TrailhandLassoController::FinishThrow()
{
    const auto extra = _random->Integer(0, std::int64_t{_trailhand->GetTrailhandSettings().lassoRandomExtraPower} + 1);
    const int power = _stats->GetLassoPower() + static_cast<int>(extra);
    const bool wasFree = _target && CanBeCaught(*_target);
    const bool isCaught = _target && TryCatchCattle(power, *_target);
    if (isCaught)
        CatchOthers(power);
    else if (wasFree) // A stronger lasso would not have caught one that died under it.
        _calls->In(*this, Clock::Real, _toastStrongerLassoDelay,
                   [this] { _events->Ask(TrailhandInfoToastRequestEvent{Say("TOAST_STRONGER_LASSO")}); });
    _states.SetState(State::Returning);
    _lasso->Return(isCaught, [this] { _states.SetState(State::PreparingToIdle); });
}

bool TrailhandLassoController::TryCatchCattle(int power, CattleEntity& cattle)
{
    if (CanBeCaught(cattle) && power >= cattle.GetSettings().lassoResistance)
    {
        CatchCattle(cattle);
        return true;
    }
    constexpr Vector2 OverHat{0, 0.75f};
    const Vector2 hat = _trailhand->GetState().GetCurrentVisuals().GetHatPosition();
    _events->Ask(StandaloneInfoToastRequestEvent{Say("LASSO_MISS_TOAST"), hat + OverHat});
    _feedbacks->Play(*this, "lasso-broken", {.at = cattle.GetPosition(), .object = FindBody(cattle)});
    return false;
}

void TrailhandLassoController::CatchCattle(CattleEntity& cattle)
{
    auto& rope = _templates->Create<LassoRope>(_ropeTemplate, &_trailhand->GetObject());
    rope.Setup([this] { return _trailhand->GetState().GetCurrentVisuals().GetRopePosition(); }, cattle,
               _trailhand->GetTrailhandSettings().lassoRopeLength, _ropePattern,
               [this](CattleEntity& released) { OnCattleDetached(released); });
    cattle.Attach(CattleAttachReason::Trailhand);
    OnCattleLeftRange(cattle);
    _attachedCattle.push_back(&cattle);
    UpdateDragParameters();
    _feedbacks->Play(*this, cattle.FindFeedback("lasso-caught"),
                     {.at = cattle.GetPosition(), .object = FindBody(cattle)});
    _events->Ask(
        GainExperienceEvent{cattle.GetSettings().experienceReward, ExperienceReason::CatchCattle, &cattle.GetObject()});
    _events->Raise(CaughtCattleEvent{cattle.GetId(), cattle.GetBiomeId()});
}

// From the saddle of that one horse, a single throw is for all.
bool TrailhandLassoController::CatchesAll() const
{
    const HorseRow* const horse = _service->GetCurrentHorse();
    return horse && horse->horseId == HorseId::HellBike;
}

void TrailhandLassoController::CatchOthers(int power)
{
    if (!CatchesAll())
        return;
    bool isAnyCaught = false;
    const auto others = _cattleInRange;
    for (const Ref<CattleEntity>& other : others)
        if (other && !IsOverCapacityLimit())
            isAnyCaught = TryCatchCattle(power, *other) || isAnyCaught;
    if (isAnyCaught)
        _events->Ask(TrailhandInfoToastRequestEvent{Say("LASSO_MULTICATCH_TOAST")});
}

std::string TrailhandLassoController::Say(const char* key) const
{
    return std::string(_texts->Get(key));
}

// --- what he drags

void TrailhandLassoController::UpdateDragParameters()
{
    const TrailhandSettingsRow& settings = _trailhand->GetTrailhandSettings();
    float weight = 0, speed = 1;
    for (const CattleEntity* cattle : _attachedCattle)
    {
        weight += cattle->GetSettings().dragWeight;
        speed -= cattle->GetSettings().normalizedSpeedDragPenalty;
    }
    const float capacity = _stats->GetDragCapacity();
    _trailhand->speedMultiplier.Add(LassoSpeedMultiplier, std::clamp(speed, settings.minNormalizedSpeed, 1.0f));
    _normalizedDragWeight.SetValue(capacity > 0 ? std::clamp(weight / capacity, 0.0f, 1.0f) : 1);
    _events->Raise(DragCapacityChangedEvent{IsOverCapacityLimit()});
}

void TrailhandLassoController::Detach(const std::vector<CattleEntity*>& cattle)
{
    for (CattleEntity* each : std::vector(cattle))
        each->Detach();
}

bool TrailhandLassoController::CanBeInterruptedBySkill(const ITrailhandSkill& other) const
{
    return dynamic_cast<const TrailhandWeaponController*>(&other) != nullptr;
}

void TrailhandLassoController::DetachAll()
{
    CancelSpinAndGoToIdle();
    Detach(_attachedCattle);
}

void TrailhandLassoController::OnCattleDetached(CattleEntity& cattle)
{
    if (std::erase(_attachedCattle, &cattle) == 0)
        return;
    UpdateDragParameters();
    _events->Raise(CattleDetachedFromTrailhandEvent());
}

// --- changes

void TrailhandLassoController::OnEquipmentChanged(const EquipmentChangedEvent& event)
{
    if (event.slot != ItemSpecificType::Lasso)
        return;
    if (!event.isEquipped)
        CancelSpinAndGoToIdle();
    SetupLasso(event.isEquipped ? event.itemId : ItemId::None);
}

void TrailhandLassoController::OnHorseChanged(const HorseChangedEvent&)
{
    if (_states.GetState() == State::PreparingToSpin || _states.GetState() == State::Spinning)
        CancelSpinAndGoToIdle();
}

void TrailhandLassoController::OnStatChanged(const TrailhandStatChangedEvent& event)
{
    if (event.statId == TrailhandStatId::DragCapacity)
        UpdateDragParameters();
    if (event.statId == TrailhandStatId::LassoingSpeed)
        UpdateTimeToLock();
}
