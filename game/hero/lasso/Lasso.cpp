#include "game/hero/lasso/Lasso.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/creatures/CattleEntity.hpp"
#include "game/hero/body/TrailhandStateController.hpp"
#include "game/hero/body/TrailhandVisuals.hpp"

namespace
{
constexpr Vector2 LassoRadius{1, 0.42f};
constexpr float SpinHeight = 1.7f, HoverDepth = -0.25f;
constexpr float TurnsPerSecond = 1.9f;
constexpr int LoopPoints = 28;
constexpr float RopeSag = 0.35f;
constexpr int RopePoints = 14;

Vector2 OnEllipse(Vector2 centre, Vector2 radius, float turn)
{
    return centre + Vector2(std::cos(turn * 2 * Pi), std::sin(turn * 2 * Pi)) * radius;
}
} // namespace

void Lasso::Describe(Fields<Lasso>& fields)
{
    fields.Add<&Lasso::_loop>("loop");
    fields.Add<&Lasso::_rope>("rope");
    fields.Add<&Lasso::_catchPosition>("catchPosition");
    fields.Add<&Lasso::_catchScale>("catchScale");
    fields.Add<&Lasso::_rotationSpeed>("rotationSpeed");
}

void Lasso::Awake()
{
    _states.AddState(State::Idle, [this] { _size = 0; });
    _states.AddState(
        State::Spinning, [this] { StartSpinning(); },
        [this] { _spinProgress = std::fmod(_spinProgress + _clocks->GetDelta() * TurnsPerSecond, 1.0f); },
        [this] { _hover.Stop(); });
    _states.AddState(
        State::Throwing,
        [this] {
            _timer = 0;
            _startedAt = _loopAt;
        },
        [this] { UpdateThrowing(); });
    _states.AddState(
        State::Returning,
        [this] {
            _timer = 0;
            _startedAt = _loopAt;
        },
        [this] { UpdateReturning(); });
    _states.AddState(State::Canceling, [this] {
        _motion.Stop();
        const float height = _height, size = _size;
        const auto shrink = [this, height, size](float part) {
            _height = height * (1 - part);
            _size = size * (1 - part);
        };
        _motion = _tweens->Play(*this, shrink, 0.25f, Ease::InQuad).Then([this] { _states.SetState(State::Idle); });
    });
    _states.SetState(State::Idle);
    Draw();
}

void Lasso::SetupVisuals(const std::string& pattern)
{
    _loop->SetPattern(pattern);
    _rope->SetPattern(pattern);
}

Vector2 Lasso::GetHand() const
{
    return _trailhand->GetCurrentVisuals().GetHandPosition();
}

// --- what the skill asks for

void Lasso::Spin()
{
    _states.SetState(State::Spinning);
}

void Lasso::CancelSpin()
{
    if (_states.GetState() != State::Idle)
        _states.SetState(State::Canceling);
}

void Lasso::Throw(CattleEntity& target, std::function<void()> throwFinished)
{
    _motion.Stop();
    _target = &target;
    _finished = std::move(throwFinished);
    _states.SetState(State::Throwing);
}

void Lasso::Return(bool instantly, std::function<void()> returnFinished)
{
    if (instantly)
    {
        _states.SetState(State::Idle);
        return returnFinished();
    }
    _finished = std::move(returnFinished);
    _states.SetState(State::Returning);
}

// --- its flight

void Lasso::StartSpinning()
{
    _spinProgress = 0.5f;
    _motion.Stop();
    const auto rise = [this](float part) {
        _height = SpinHeight * part;
        _size = part;
    };
    _motion = _tweens->Play(*this, rise, 0.4f, Ease::OutQuad).Then([this] {
        const auto hover = [this](float part) {
            _height = SpinHeight + HoverDepth * part;
        };
        _hover = _tweens->Play(*this, hover, 0.5f, Ease::InOutSine).Repeat(Tween::Forever, Rounds::BackAndForth);
    });
}

void Lasso::UpdateThrowing()
{
    _timer += _clocks->GetDelta();
    const float time = std::min(_timer / ThrowDuration, 1.0f);
    // It comes down over her horns.
    const Vector2 end = _target ? _target->GetPosition() + Vector2(0, 0.9f) : _loopAt;
    _loopAt = Mix(_startedAt, end, std::clamp(_catchPosition.Evaluate(time), 0.0f, 1.0f));
    _size = _catchScale.Evaluate(time);
    if (time >= 1)
        if (const auto finished = std::exchange(_finished, nullptr))
            finished();
}

void Lasso::UpdateReturning()
{
    _timer += _clocks->GetDelta();
    const float time = std::min(_timer / ReturnDuration, 1.0f);
    _loopAt = Mix(_startedAt, GetHand(), time);
    _size = 1 - time;
    if (time < 1)
        return;
    _states.SetState(State::Idle);
    if (const auto finished = std::exchange(_finished, nullptr))
        finished();
}

void Lasso::LateUpdate()
{
    _states.Update();
    Draw();
}

// Their number never changes, so that a rope in the air asks for no memory.
void Lasso::Draw()
{
    const State state = _states.GetState();
    const bool isShown = state != State::Idle;
    _loop->SetEnabled(isShown);
    _rope->SetEnabled(isShown);
    if (!isShown)
        return;
    const Vector2 hand = GetHand();
    if (state == State::Spinning || state == State::Canceling)
        _loopAt = hand + Vector2(0, _height);

    const Vector2 radius = LassoRadius * std::max(_size, 0.02f);
    if (_loop->GetPoints().size() != LoopPoints)
        _loop->SetPoints(std::vector<Vector2>(LoopPoints));
    for (int i = 0; i < LoopPoints; ++i)
        _loop->SetPoint(static_cast<std::size_t>(i), OnEllipse(_loopAt, radius, static_cast<float>(i) / LoopPoints));
    _loop->patternOffset -= _clocks->GetDelta() * _rotationSpeed;

    const Vector2 knot = OnEllipse(_loopAt, radius, _spinProgress);
    if (_rope->GetPoints().size() != RopePoints + 1)
        _rope->SetPoints(std::vector<Vector2>(RopePoints + 1));
    for (int i = 0; i <= RopePoints; ++i)
    {
        const float part = static_cast<float>(i) / RopePoints;
        const float arch = 4 * part * (1 - part) * (state == State::Throwing ? RopeSag * 2 : -RopeSag * 0.3f);
        _rope->SetPoint(static_cast<std::size_t>(i), Mix(hand, knot, part) + Vector2(0, arch));
    }
}
