// A sound that goes on where its object is: a fire, a river, a forge.
#pragma once

#include "engine/audio/Voice.hpp"
#include "engine/motion/NameIn.hpp"
#include "engine/scene/Component.hpp"

class Audio;

class LoopedSound : public Component
{
public:
    void Construct(Audio& audio) { _audio = &audio; }
    static void Describe(Fields<LoopedSound>& fields);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    Audio* _audio = nullptr;
    NameIn<Audio> _sound;
    float _volume = 1;
    Voice _voice;
};
