#include "engine/audio/LoopedSound.hpp"

#include "engine/audio/Audio.hpp"
#include "engine/base/Fields.hpp"
#include "engine/render/ParticleSystem.hpp"
#include "engine/scene/GameObject.hpp"

namespace
{
constexpr float FadeTime = 0.5f; // seconds
} // namespace

void LoopedSound::Describe(Fields<LoopedSound>& fields)
{
    fields.Add<&LoopedSound::_sound>("sound");
    fields.Add<&LoopedSound::_volume>("volume", AtLeast(0), AtMost(1));
}

void LoopedSound::OnEnable()
{
    _particles = GetObject().Find<ParticleSystem>();
}

void LoopedSound::Update()
{
    SetOn(!_particles || _particles->IsEmitting());
}

void LoopedSound::OnDisable()
{
    SetOn(false);
}

void LoopedSound::SetOn(bool isOn)
{
    if (std::exchange(_isOn, isOn) == isOn)
        return;
    if (isOn)
        _voice =
            _audio->Loop(*this, _sound.name, {.at = GetObject().GetPosition(), .volume = _volume, .fadeIn = FadeTime});
    else
        _voice.Stop(FadeTime);
}
