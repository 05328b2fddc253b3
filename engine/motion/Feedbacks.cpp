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
    Sequence sequence;
    sequence.Pause(feedback.seconds);
    AddSounds(sequence, feedback, target);
    if (target.at)
        AddEffects(sequence, feedback, *target.at);
    if (!target.at || _view->GetShown().Grown(OutOfSight).Contains(*target.at))
        AddView(sequence, feedback, target);
    if (target.object)
        for (const Feedback::Squash& squash : feedback.squashes)
            sequence.Insert(squash.after, PunchScale(*target.object, squash.by * target.strength, squash.swings),
                            squash.seconds, Ease::Linear);
    return _tweens->Play(owner, std::move(sequence))
        .On(feedback.isRealTime ? Clock::Frame : Clock::Game)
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
