// What the player hears: music and sounds have a switch each, kept between runs, and both are silent while somebody has
// a reason, such as a film that brings its own sound.
#pragma once

#include "engine/base/Reasons.hpp"

class IAudioTracks;
class Preferences;

class AudioService : public Owner
{
public:
    void Initialize();

    bool IsMusicEnabled() const;
    bool IsSoundEnabled() const;
    void SetMusicState(bool isMusicEnabled);
    void SetSoundState(bool isSoundEnabled);

    // Until the hold goes.
    Hold AddMuteOverride(std::string why) { return _mutes.Add(std::move(why)); }
    bool IsMuted() const { return _mutes.IsHeld(); }

private:
    void Apply();

    Needed<Preferences> _preferences;
    Needed<IAudioTracks> _tracks;
    Reasons<> _mutes;
};
