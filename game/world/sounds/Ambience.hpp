// What a land sounds like while one is there: its music, what goes on all the time, and what calls from somewhere now
// and then. It stands in the scene of its level.
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/audio/Audio.hpp"
#include "engine/audio/Music.hpp"
#include "engine/base/DelayedCalls.hpp"
#include "engine/scene/Component.hpp"

class IRandom;
class WorldView;

class Ambience : public Component
{
public:
    static void Describe(Fields<Ambience>& fields);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void CallLater();

    Needed<Audio> _audio;
    Needed<Music> _music;
    Needed<const WorldView> _view;
    Needed<DelayedCalls> _calls;
    Needed<IRandom> _random;

    NameIn<Music> _piece;
    std::vector<NameIn<Audio>> _always;
    std::vector<NameIn<Audio>> _sometimes;
    Vector2 _pause{6, 20}; // seconds between two of the latter, from the first to the second

    Hold _played;
    std::vector<Voice> _heard;
    DelayedCall _next;
};
