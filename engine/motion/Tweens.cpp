#include "engine/motion/Tweens.hpp"

#include "engine/base/Log.hpp"

#include <ranges>

// --- sequences

void Sequence::Add(Step step)
{
    _length = std::max(_length, step.start + step.length);
    const auto isLater = [](float start, const Step& other) {
        return start < other.start;
    };
    _steps.insert(std::upper_bound(_steps.begin(), _steps.end(), step.start, isLater), std::move(step));
}

Sequence& Sequence::Append(Motion motion, float seconds, Easing easing)
{
    _lastStart = _length;
    return Join(std::move(motion), seconds, std::move(easing));
}

Sequence& Sequence::Join(Motion motion, float seconds, Easing easing)
{
    return Insert(_lastStart, std::move(motion), seconds, std::move(easing));
}

Sequence& Sequence::Insert(float at, Motion motion, float seconds, Easing easing)
{
    Add({std::max(at, 0.0f), std::max(seconds, 0.0f), std::move(motion), std::move(easing)});
    return *this;
}

Sequence& Sequence::Pause(float seconds)
{
    _lastStart = _length;
    _length += std::max(seconds, 0.0f);
    return *this;
}

Sequence& Sequence::Call(std::function<void()> call)
{
    return CallAt(_length, std::move(call));
}

Sequence& Sequence::CallAt(float at, std::function<void()> call)
{
    Add({at, 0, [call = std::move(call)](float) { call(); }, Ease::Linear, true});
    return *this;
}

// --- one that plays

struct Tween::Playing
{
    Sequence sequence;
    const Clocks* clocks;
    LifeRef owner;

    Clock clock = Clock::Game;
    double asked = 0, delay = 0;
    int rounds = 1;
    Rounds kind = Rounds::Restart;
    std::vector<std::function<void()>> then;
    std::optional<Promise<>> over;

    int round = 0;
    bool isOver = false;

    bool IsBackwards() const { return kind == Rounds::BackAndForth && round % 2 == 1; }
    // Whoever is called may stop it, or end its owner.
    bool IsWanted() const { return !isOver && !owner.expired(); }

    void MoveOn();
    void EnterRound(int next);
    void Show(float time, bool isBackwards);
    void ShowStep(Sequence::Step& step, float time, bool isBackwards);
    void Finish();
    void End();
};

void Tween::Playing::MoveOn()
{
    const double time = clocks->Get(clock) - asked - delay;
    if (time < 0)
        return;
    const float length = sequence._length;
    const double passed = length > 0 ? time / length : time > 0 ? rounds : 0;
    if (passed >= rounds)
        return Finish();
    if (const int now = static_cast<int>(passed); now != round)
        EnterRound(now);
    const float inRound = static_cast<float>(time - static_cast<double>(length) * round);
    if (IsWanted())
        Show(IsBackwards() ? length - inRound : inRound, IsBackwards());
}

// Ends the round it is in. Rounds that fall between two frames are not played.
void Tween::Playing::EnterRound(int next)
{
    Show(IsBackwards() ? 0 : sequence._length, IsBackwards());
    if (!IsWanted())
        return;
    round = next;
    if (kind == Rounds::BackAndForth)
        Show(IsBackwards() ? sequence._length : 0, !IsBackwards());
    else if (kind == Rounds::Restart)
        Show(0, true);
    else
        for (Sequence::Step& step : sequence._steps)
            step.shown = step.isCall ? 0 : step.shown;
}

// Where two steps move the same thing, the later one wins; on the way back, the earlier one.
void Tween::Playing::Show(float time, bool isBackwards)
{
    auto& steps = sequence._steps;
    for (std::size_t i = 0; i < steps.size() && IsWanted(); ++i)
        ShowStep(steps[isBackwards ? steps.size() - 1 - i : i], time, isBackwards);
}

void Tween::Playing::ShowStep(Sequence::Step& step, float time, bool isBackwards)
{
    if (time < step.start && std::isnan(step.shown))
        return;
    const float passed = step.length > 0 ? std::clamp((time - step.start) / step.length, 0.0f, 1.0f)
                                         : static_cast<float>(time >= step.start && !(isBackwards && step.isCall));
    float part = step.isCall ? passed : step.easing(passed);
    if (kind == Rounds::Onwards && !step.isCall)
        part += static_cast<float>(round);
    if (part == step.shown)
        return;
    step.shown = part;
    if (!step.isCall || part == 1)
        step.motion(part);
}

void Tween::Playing::Finish()
{
    if (rounds != Forever && round != rounds - 1)
        EnterRound(rounds - 1);
    if (IsWanted())
        Show(IsBackwards() ? 0 : sequence._length, IsBackwards());
    if (!IsWanted())
        return;
    isOver = true;
    for (const auto& call : std::exchange(then, {}))
        if (!owner.expired())
            call();
    End();
}

void Tween::Playing::End()
{
    isOver = true;
    const auto waiting = std::exchange(over, std::nullopt);
    if (!waiting || waiting->IsSettled())
        return;
    if (owner.expired())
        waiting->Reject(std::make_exception_ptr(OwnerIsGone()));
    else
        waiting->Resolve();
}

// --- the handle

Tween& Tween::On(Clock clock)
{
    _playing->clock = clock;
    _playing->asked = _playing->clocks->Get(clock);
    return *this;
}

Tween& Tween::After(double seconds)
{
    _playing->delay = seconds;
    return *this;
}

Tween& Tween::Repeat(int rounds, Rounds kind)
{
    _playing->rounds = std::max(rounds, 1);
    _playing->kind = kind;
    return *this;
}

Tween& Tween::Then(std::function<void()> call)
{
    _playing->then.push_back(std::move(call));
    return *this;
}

bool Tween::IsPlaying() const
{
    return _playing && _playing->IsWanted();
}

void Tween::Stop()
{
    if (const auto playing = std::exchange(_playing, nullptr); playing && playing->IsWanted())
        playing->End();
}

void Tween::Complete()
{
    if (const auto playing = std::exchange(_playing, nullptr); playing && playing->IsWanted())
        playing->Finish();
}

void Tween::FinishRound()
{
    if (_playing)
        _playing->rounds = _playing->round + 1;
}

void Tween::Rewind()
{
    const auto playing = std::exchange(_playing, nullptr);
    if (!playing || !playing->IsWanted())
        return;
    playing->round = 0;
    playing->Show(0, true);
    playing->End();
}

Promise<> Tween::WhenOver() const
{
    if (!IsPlaying())
    {
        const Promise<> over;
        over.Resolve();
        return over;
    }
    if (!_playing->over)
        _playing->over.emplace();
    return *_playing->over;
}

// --- all of them

Tween Tweens::Play(const Owner& owner, Motion motion, float seconds, Easing easing)
{
    return Play(owner, Sequence().Append(std::move(motion), seconds, std::move(easing)));
}

Tween Tweens::Play(const Owner& owner, Sequence sequence)
{
    Tween tween;
    tween._playing = std::make_shared<Tween::Playing>();
    tween._playing->sequence = std::move(sequence);
    tween._playing->clocks = _clocks;
    tween._playing->owner = owner.GetLife();
    _playing.push_back(tween._playing);
    return tween.On(Clock::Game);
}

void Tweens::Update()
{
    // Those that start meanwhile join at the end, and show where they begin.
    for (std::size_t i = 0; i < _playing.size(); ++i)
    {
        Tween::Playing& playing = *_playing[i];
        try
        {
            playing.IsWanted() ? playing.MoveOn() : playing.End();
        }
        catch (...)
        {
            Log::Error("A movement failed and is stopped: {}", ErrorText(std::current_exception()));
            playing.End();
        }
    }
    std::erase_if(_playing, [](const auto& playing) { return playing->isOver; });
}
