// A place with its own music, on a trigger collider of the layer TRIGGERS: the ranch, the town.
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/audio/Music.hpp"
#include "engine/scene/Component.hpp"
#include "game/hero/ITrailhandTrigger.hpp"

class MusicArea : public Component, public ITrailhandTrigger
{
public:
    static void Describe(Fields<MusicArea>& fields) { fields.Add<&MusicArea::_piece>("music"); }

    void OnTrailhandEnter(TrailhandEntity&) override { _played = _music->Play(_piece.name); }
    void OnTrailhandExit(TrailhandEntity&) override { _played.Release(); }

private:
    Needed<Music> _music;
    NameIn<Music> _piece;
    Hold _played;
};
