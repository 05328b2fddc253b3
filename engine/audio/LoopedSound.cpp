#include "engine/audio/LoopedSound.hpp"

#include "engine/audio/Audio.hpp"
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
    _voice = _audio->Loop(*this, _sound.name, {.at = GetObject().GetPosition(), .volume = _volume, .fadeIn = FadeTime});
}

void LoopedSound::OnDisable()
{
    _voice.Stop(FadeTime);
}
