// Plays one effect of content/feedback where its object is: the dust of a step, the bounce of a button.
//
//     _hit->Play();
//     auto shown = _opening->WhenOver();
//     co_await shown;
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Component.hpp"

class Feedbacks;

class FeedbackPlayer : public Component
{
public:
    // While it is not allowed to, it plays nothing, and its end comes at once.
    bool isAllowed = true;

    static void Describe(Fields<FeedbackPlayer>& fields);

    // Begins anew if it is playing.
    void Play(float strength = 1);
    void Stop() { _playing.Stop(); }
    bool IsPlaying() const { return _playing.IsPlaying(); }
    Promise<> WhenOver() const { return _playing.WhenOver(); }
    // Stops it, and puts back what it had squashed.
    void RestoreInitialValues() { _playing.Rewind(); }

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    Needed<Feedbacks> _feedbacks;
    NameIn<Feedbacks> _feedback;
    Ref<GameObject> _target; // what is squashed; its own object unless stated
    bool _playsWhenEnabled = false;
    Tween _playing;
};
