// A creature that is heard: it calls now and then while it is near the hero, and cries when it is hurt or roped.
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/audio/Audio.hpp"
#include "engine/base/DelayedCalls.hpp"
#include "engine/scene/GameObject.hpp"

class CullableTarget;
class EntityHealth;
class IRandom;

class CreatureVoice : public Component
{
public:
    static void Describe(Fields<CreatureVoice>& fields);

protected:
    void Start() override;

private:
    void CallLater();
    void Cry(float volume, float pitch);

    Needed<EntityHealth> _health;
    Needed<CullableTarget> _target;
    Needed<ISoundPlayer> _sounds;
    Needed<DelayedCalls> _calls;
    Needed<IRandom> _random;

    NameIn<Audio> _sound;
    float _pitch = 1;
    Vector2 _pause{0}; // seconds between two calls, from the first to the second; 0 for one that keeps quiet
};
