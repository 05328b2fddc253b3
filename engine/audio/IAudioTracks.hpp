// Music and sounds are mixed apart, so that each can be silenced without the other.
#pragma once

enum class AudioTrack
{
    Music,
    Sounds
};

class IAudioTracks
{
public:
    virtual ~IAudioTracks() = default;
    // What plays goes on unheard.
    virtual void SetMuted(AudioTrack track, bool isMuted) = 0;
};
