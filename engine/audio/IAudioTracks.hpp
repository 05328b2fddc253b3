// Music and sounds are mixed apart, so that each can be silenced without the other.
#pragma once

#include <array>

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

// For machines without a loudspeaker.
class SilentTracks : public IAudioTracks
{
public:
    void SetMuted(AudioTrack track, bool isMuted) override { _areMuted[static_cast<std::size_t>(track)] = isMuted; }
    bool IsMuted(AudioTrack track) const { return _areMuted[static_cast<std::size_t>(track)]; }

private:
    std::array<bool, 2> _areMuted{};
};
