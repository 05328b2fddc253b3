#include "game/world/sounds/CreatureVoice.hpp"

#include "engine/audio/ISoundPlayer.hpp"
#include "engine/base/DelayedCalls.hpp"
#include "engine/base/Fields.hpp"
#include "engine/base/Random.hpp"
#include "game/actors/CullableTarget.hpp"
#include "game/actors/EntityHealth.hpp"
#include "game/creatures/CattleEntity.hpp"

void CreatureVoice::Describe(Fields<CreatureVoice>& fields)
{
    fields.Add<&CreatureVoice::_sound>("sound");
    fields.Add<&CreatureVoice::_pitch>("pitch", AtLeast(0.25f), AtMost(4));
    fields.Add<&CreatureVoice::_pause>("pause");
}

void CreatureVoice::Start()
{
    _health->healthChanged.Listen(*this, [this](int previous, int current, Component*) {
        if (current < previous)
            Cry(1, 1.15f);
    });
    if (auto* const cattle = GetObject().Find<CattleEntity>())
        cattle->attached.Listen(*this, [this](Entity&) { Cry(1, 1.25f); });
    if (_pause.y > 0)
        CallLater();
}

void CreatureVoice::CallLater()
{
    _calls->In(*this, Clock::Game, _random->Number(_pause.x, _pause.y), [this] {
        if (_target->IsSeen())
            Cry(0.6f, 1);
        CallLater();
    });
}

void CreatureVoice::Cry(float volume, float pitch)
{
    _sounds->Play(_sound.name, GetObject().GetPosition(), volume, _pitch * pitch * _random->Number(0.93f, 1.07f));
}
