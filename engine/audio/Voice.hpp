// One sound or piece of music that plays, or will once its file is read. Letting go of it changes nothing; when it is
// over, every call does nothing.
#pragma once

#include "engine/audio/Fade.hpp"
#include "engine/audio/IAudioTracks.hpp"
#include "engine/audio/SoundSource.hpp"
#include "engine/base/Geometry.hpp"
#include "engine/base/Owner.hpp"

#include <optional>
#include <string>

struct VoiceSettings
{
    std::optional<Vector2> at{}; // in the world; without a place it is heard everywhere
    float volume = 1;            // 0 to 1
    float pitch = 1;             // 2 is an octave higher, and twice as fast
    float fadeIn = 0;            // seconds
    float from = 0;              // seconds from its beginning
    bool loops = false;
    AudioTrack track = AudioTrack::Sounds;
};

class Voice
{
public:
    bool IsPlaying() const { return !_state.expired(); }
    // So short a fade is heard as an end, but without a click.
    void Stop(float seconds = 0.05f);

    void SetVolume(float volume, float seconds = 0);
    void SetPitch(float pitch);
    void MoveTo(Vector2 at);

    // Seconds from its beginning. Two pieces that are given the same time stay in step.
    float GetTime() const;
    void SetTime(float seconds);

private:
    friend class Audio;
    struct State
    {
        std::string file;
        std::string alike; // what all takes of one sound have in common
        VoiceSettings settings;
        std::optional<LifeRef> owner;

        Fade volume;
        std::unique_ptr<SoundSource> source; // once its file is known
        float age = 0;                       // seconds since it was asked for, then since it began
        bool isStopping = false;
    };
    std::weak_ptr<State> _state;
};
