#include "engine/motion/Feedbacks.hpp"

#include "engine/audio/ISoundPlayer.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "engine/render/WorldView.hpp"

namespace
{
constexpr float OutOfSight = 2; // world units beyond the edge of the screen
} // namespace

Tween Feedbacks::Play(const Owner& owner, const NameIn<Feedbacks>& name, const FeedbackTarget& target)
{
    const Feedback& feedback = Get(name.name);
    const Clock clock = feedback.isRealTime ? Clock::Frame : Clock::Game;
    Sequence sequence;
    sequence.Pause(feedback.seconds);
    AddSounds(sequence, feedback, target);
    if (target.at)
        AddEffects(sequence, feedback, *target.at);
    if (!target.at || _view->GetShown().Grown(OutOfSight).Contains(*target.at))
        AddView(sequence, feedback, target);
    if (target.object)
        for (const Feedback::Squash& squash : feedback.squashes)
            sequence.Insert(squash.after, SquashOf(*target.object, squash, target.strength, clock), squash.seconds,
                            Ease::Linear);
    return _tweens->Play(owner, std::move(sequence))
        .On(clock)
        .After(target.after)
        .Repeat(feedback.loops ? Tween::Forever : 1);
}

void Feedbacks::AddSounds(Sequence& sequence, const Feedback& feedback, const FeedbackTarget& target)
{
    if (feedback.hushesMusic > 0)
        sequence.CallAt(0, [this, seconds = feedback.hushesMusic] { _sounds->HushMusic(seconds); });
    for (const Feedback::Sound& sound : feedback.sounds)
        sequence.CallAt(sound.after, [this, &sound, at = target.at, strength = target.strength, pitch = target.pitch] {
            _sounds->Play(sound.sound.name, at, std::min(sound.volume * strength, 1.0f),
                          pitch * _random.Number(sound.pitch.x, sound.pitch.y));
        });
}

void Feedbacks::AddEffects(Sequence& sequence, const Feedback& feedback, Vector2 at)
{
    for (const Feedback::Effect& effect : feedback.effects)
        sequence.CallAt(effect.after, [this, &effect, at] {
            GameObject& object = _pools->Take(effect.effect, at + effect.at);
            if (effect.seconds > 0)
                _pools->ReturnIn(object, Clock::Game, effect.seconds);
        });
}

Motion Feedbacks::SquashOf(GameObject& object, const Feedback::Squash& squash, float strength, Clock clock)
{
    return [this, clock, of = Ref<GameObject>(&object), seconds = squash.seconds, hasBegun = false,
            punch = PunchScale(object, squash.by * strength, squash.swings)](float part) mutable {
        if (!std::exchange(hasBegun, true) && of)
            BeginSquash(*of, seconds, clock);
        punch(part);
    };
}

// Blows that follow quickly all start from its own shape, or it would keep a little of each.
void Feedbacks::BeginSquash(GameObject& object, float seconds, Clock clock)
{
    constexpr double AFewFrames = 0.1;
    const double until = _clocks->Get(clock) + seconds + AFewFrames;
    std::erase_if(_squashed,
                  [this](const Squashed& one) { return !one.object || one.until < _clocks->Get(one.clock); });
    if (const auto before = std::ranges::find(_squashed, &object, [](const Squashed& one) { return one.object.Get(); });
        before != _squashed.end())
    {
        object.SetLocalScale(before->ownScale);
        before->until = std::max(before->until, until);
    }
    else
        _squashed.push_back({&object, object.GetLocalScale(), clock, until});
}

void Feedbacks::AddView(Sequence& sequence, const Feedback& feedback, const FeedbackTarget& target)
{
    if (feedback.haptic != HapticPreset::None)
        sequence.CallAt(0, [this, preset = feedback.haptic] { _haptics->Play(preset, _clocks->Get(Clock::Real)); });
    for (const Feedback::Shake& shake : feedback.shakes)
        sequence.Insert(
            shake.after,
            [this, reach = shake.reach * target.strength](float part) { _view->Push(reach * ShakeAt(part, 12)); },
            shake.seconds, Ease::Linear);
    for (const Feedback::Flash& flash : feedback.flashes)
        sequence.Insert(
            flash.after,
            [this, colour = flash.colour, strength = target.strength](float part) {
                const float shown = std::min(part * 8, 1.0f) * (1 - part);
                _view->Flash(colour.WithOpacity(std::min(colour.a * strength, 1.0f) * shown));
            },
            flash.seconds, Ease::Linear);
}

void Feedbacks::PrepareAll()
{
    VisitAll([this](const Feedback& feedback) {
        for (const Feedback::Effect& effect : feedback.effects)
            _pools->Prepare(effect.effect);
    });
}
