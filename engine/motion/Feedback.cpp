#include "engine/motion/Feedback.hpp"

#include "engine/audio/Audio.hpp"

void Feedback::Sound::Describe(Fields<Sound>& fields)
{
    fields.Add<&Sound::sound>("sound");
    fields.Add<&Sound::after>("after", AtLeast(0));
    fields.Add<&Sound::volume>("volume", AtLeast(0), AtMost(1));
    fields.Add<&Sound::pitch>("pitch");
}

void Feedback::Effect::Describe(Fields<Effect>& fields)
{
    fields.Add<&Effect::effect>("template");
    fields.Add<&Effect::after>("after", AtLeast(0));
    fields.Add<&Effect::at>("at");
    fields.Add<&Effect::seconds>("seconds", AtLeast(0));
}

void Feedback::Shake::Describe(Fields<Shake>& fields)
{
    fields.Add<&Shake::after>("after", AtLeast(0));
    fields.Add<&Shake::seconds>("seconds", AtLeast(0));
    fields.Add<&Shake::reach>("reach", AtLeast(0));
}

void Feedback::Flash::Describe(Fields<Flash>& fields)
{
    fields.Add<&Flash::after>("after", AtLeast(0));
    fields.Add<&Flash::seconds>("seconds", AtLeast(0));
    fields.Add<&Flash::colour>("colour");
}

void Feedback::Squash::Describe(Fields<Squash>& fields)
{
    fields.Add<&Squash::after>("after", AtLeast(0));
    fields.Add<&Squash::seconds>("seconds", AtLeast(0));
    fields.Add<&Squash::by>("by");
    fields.Add<&Squash::swings>("swings", AtLeast(1));
}

void Feedback::Describe(Fields<Feedback>& fields)
{
    fields.Add<&Feedback::sounds>("sounds");
    fields.Add<&Feedback::effects>("effects");
    fields.Add<&Feedback::shakes>("shakes");
    fields.Add<&Feedback::flashes>("flashes");
    fields.Add<&Feedback::squashes>("squashes");
    fields.Add<&Feedback::haptic>("haptic");
    fields.Add<&Feedback::seconds>("seconds", AtLeast(0));
    fields.Add<&Feedback::loops>("loops");
    fields.Add<&Feedback::hushesMusic>("hushesMusic", AtLeast(0));
    fields.Add<&Feedback::isRealTime>("realTime");
}
