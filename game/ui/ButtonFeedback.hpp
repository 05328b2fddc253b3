// Gives the Button or Toggle beside it the sound, the bounce and the push in the hand of all the game's buttons.
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/scene/Component.hpp"

class ButtonFeedback : public Component
{
public:
    static void Describe(Fields<ButtonFeedback>& fields);

protected:
    void Awake() override;

private:
    void Play(const NameIn<Feedbacks>& feedback);

    Needed<Feedbacks> _feedbacks;
    Tween _played;
    NameIn<Feedbacks> _tapped{"ui-tap"}, _refused{"ui-denied"};
};
