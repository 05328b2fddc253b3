#include "game/world/sounds/FightMusic.hpp"

#include "engine/audio/Music.hpp"
#include "engine/base/DelayedCalls.hpp"
#include "engine/scene/ComponentTypes.hpp"
#include "game/actors/EntityHealth.hpp"
#include "game/creatures/HostileEntity.hpp"

void FightMusic::Enter(ComponentTypes& types)
{
    types.Add<FightMusic>("FightMusic");
}

void FightMusic::Describe(Fields<FightMusic>& fields)
{
    fields.Add<&FightMusic::_piece>("music");
    fields.Add<&FightMusic::_peace>("peace", AtLeast(0));
}

void FightMusic::Construct(EntityHealth& health, Music& music, DelayedCalls& calls)
{
    _health = &health;
    _music = &music;
    _calls = &calls;
}

void FightMusic::Start()
{
    _health->healthChanged.AddListener<&FightMusic::OnHealthChanged>(this);
}

void FightMusic::OnHealthChanged(int previous, int current, Component* source)
{
    if (current >= previous || !dynamic_cast<HostileEntity*>(source))
        return;
    if (!_played)
        _played = _music->Play(_piece.name);
    _calls->Replace(_end, *this, Clock::Game, _peace, [this] { _played.Release(); });
}
