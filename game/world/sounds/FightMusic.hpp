// On the hero: once somebody hurts him, the music is another one until he has had his peace for a while.
#pragma once

#include "engine/audio/Music.hpp"
#include "engine/base/DelayedCalls.hpp"
#include "engine/motion/NameIn.hpp"
#include "engine/scene/Component.hpp"

class EntityHealth;

class FightMusic : public Component
{
public:
    static void Describe(Fields<FightMusic>& fields);
    static void Enter(ComponentTypes& types);
    void Construct(EntityHealth& health, Music& music, DelayedCalls& calls);

protected:
    void Start() override;
    void OnDisable() override { _played.Release(); }

private:
    void OnHealthChanged(int previous, int current, Component* source);

    EntityHealth* _health = nullptr;
    Music* _music = nullptr;
    DelayedCalls* _calls = nullptr;

    NameIn<Music> _piece;
    float _peace = 12; // seconds
    Hold _played;
    DelayedCall _end;
};
