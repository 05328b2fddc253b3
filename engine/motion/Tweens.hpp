// Movements that take a while: a card slides in, a number counts up, an icon pulses.
//
//     tweens.Play(*this, MoveTo(card, {0, 40}), 0.3f, Ease::OutBack);                       // see Motions.hpp
//     tweens.Play(*this, [this](float part) { _push = _force * (1 - part); }, 0.5f);        // anything with a setter
//
//     _opening = tweens.Play(*this, Sequence()
//                                       .Append(ScaleTo(card, 1), 0.2f)
//                                       .Join(FadeTo(card, 1), 0.1f)
//                                       .Pause(0.5f)
//                                       .Call([this] { ShowPrice(); }))
//                    .On(Clock::Frame);
//
// They end with their owner. A movement first shows in the frame in which it is asked for, and reads then where it
// starts from.
#pragma once

#include "engine/base/Clocks.hpp"
#include "engine/base/Curve.hpp"
#include "engine/base/Ease.hpp"
#include "engine/base/Promise.hpp"

#include <limits>

// Shows a movement as it is after this part of it: 0 at its start, 1 at its end, a little outside where it overshoots.
using Motion = std::function<void(float part)>;

// An ease by its name, or a curve that a designer drew from 0 to 1.
class Easing
{
public:
    Easing(Ease ease = Ease::OutQuad) : _ease(ease) {}
    Easing(Curve curve) : _curve(std::move(curve)) {}

    float operator()(float time) const
    {
        return _curve.GetPoints().empty() ? Apply(_ease, time) : _curve.Evaluate(time);
    }

private:
    Ease _ease = Ease::Linear;
    Curve _curve;
};

// Several movements, one after another or at once.
class Sequence
{
public:
    Sequence& Append(Motion motion, float seconds, Easing easing = {});
    // Begins together with the one appended last.
    Sequence& Join(Motion motion, float seconds, Easing easing = {});
    // Begins at that time, whatever else there is.
    Sequence& Insert(float at, Motion motion, float seconds, Easing easing = {});
    Sequence& Pause(float seconds);
    // When all that was appended so far is over. Not on the way back.
    Sequence& Call(std::function<void()> call);
    // At that time of each round.
    Sequence& CallAt(float at, std::function<void()> call);

    float GetLength() const { return _length; }

private:
    friend class Tween;
    friend class Tweens;
    static constexpr float NotBegun = std::numeric_limits<float>::quiet_NaN();

    struct Step
    {
        float start, length;
        Motion motion;
        Easing easing;
        bool isCall = false;
        float shown = NotBegun; // the part of it that was shown last
    };
    void Add(Step step);

    std::vector<Step> _steps; // by their start
    float _length = 0;
    float _lastStart = 0;
};

// How a movement repeats: from its start again, there and back in turns, or each round from where the last one ended.
enum class Rounds
{
    Restart,
    BackAndForth,
    Onwards
};

// Stands for a movement that may still play. Letting go of it changes nothing.
class Tween
{
public:
    static constexpr int Forever = std::numeric_limits<int>::max();

    // --- said right after Play
    Tween& On(Clock clock); // game time unless said otherwise
    Tween& After(double seconds);
    Tween& Repeat(int rounds, Rounds kind = Rounds::Restart);
    Tween& Then(std::function<void()> call); // once it has reached its end

    // --- later on
    bool IsPlaying() const;
    void Stop();        // leaves everything where it is; nobody is called
    void Complete();    // jumps to its end, its calls included; an endless one to the end of this round
    void FinishRound(); // lets it end with the round it is in
    void Rewind();      // puts everything back to where it started, and stops
    // Resolves when it ends or is stopped; rejected if its owner ends first.
    Promise<> WhenOver() const;

private:
    friend class Tweens;
    struct Playing;
    std::shared_ptr<Playing> _playing;
};

class Tweens
{
public:
    // The clocks outlive all tweens.
    explicit Tweens(const Clocks& clocks) : _clocks(&clocks) {}

    Tween Play(const Owner& owner, Motion motion, float seconds, Easing easing = {});
    Tween Play(const Owner& owner, Sequence sequence);

    // Moves on all that plays. Once a frame, after the game's logic.
    void Update();

    std::size_t CountPlaying() const { return _playing.size(); }

private:
    const Clocks* _clocks;
    std::vector<std::shared_ptr<Tween::Playing>> _playing;
};
