#include "game/core/sound/AudioService.hpp"

#include "engine/audio/IAudioTracks.hpp"
#include "engine/platform/Preferences.hpp"

namespace
{
constexpr const char* Music = "IsMusicEnabled";
constexpr const char* Sound = "IsSoundEnabled";
} // namespace

void AudioService::Initialize()
{
    _mutes.changed.AddListener<&AudioService::Apply>(this);
    Apply();
}

bool AudioService::IsMusicEnabled() const
{
    return _preferences->GetInteger(Music, 1) == 1;
}

bool AudioService::IsSoundEnabled() const
{
    return _preferences->GetInteger(Sound, 1) == 1;
}

void AudioService::SetMusicState(bool isMusicEnabled)
{
    _preferences->SetInteger(Music, isMusicEnabled);
    Apply();
}

void AudioService::SetSoundState(bool isSoundEnabled)
{
    _preferences->SetInteger(Sound, isSoundEnabled);
    Apply();
}

void AudioService::Apply()
{
    _tracks->SetMuted(AudioTrack::Music, IsMuted() || !IsMusicEnabled());
    _tracks->SetMuted(AudioTrack::Sounds, IsMuted() || !IsSoundEnabled());
}
