// On the hero: while somebody hunts or hurts him, the music is another one, and until he has had his peace for a while.
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/audio/Music.hpp"
#include "engine/scene/Component.hpp"

class Clocks;
class EntityHealth;
class TrailhandNearEntitiesChecker;

class FightMusic : public Component
{
public:
    static void Describe(Fields<FightMusic>& fields);

protected:
    void Start() override;
    void Update() override;
    void OnDisable() override { _played.Release(); }

private:
    void OnHealthChanged(int previous, int current, Component* source);

    Needed<EntityHealth> _health;
    Needed<Music> _music;
    Needed<const Clocks> _clocks;
    Needed<const TrailhandNearEntitiesChecker> _nearby;

    NameIn<Music> _piece;
    float _peace = 12;   // seconds
    float _quiet = 1e9f; // for so long, in seconds
    Hold _played;
};
