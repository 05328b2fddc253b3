// A sound that goes on where its object is: a fire, a river, a forge. Beside a ParticleSystem, only while that emits.
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/audio/Voice.hpp"
#include "engine/scene/Component.hpp"

class Audio;
class ParticleSystem;

class LoopedSound : public Component
{
public:
    static void Describe(Fields<LoopedSound>& fields);

protected:
    void OnEnable() override;
    void Update() override;
    void OnDisable() override;

private:
    void SetOn(bool isOn);

    Needed<Audio> _audio;
    NameIn<Audio> _sound;
    float _volume = 1;
    Ref<ParticleSystem> _particles;
    bool _isOn = false;
    Voice _voice;
};
