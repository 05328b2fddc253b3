#include "game/world/sounds/FightMusic.hpp"

#include "engine/audio/Music.hpp"
#include "engine/base/Clocks.hpp"
#include "engine/base/Fields.hpp"
#include "game/actors/EntityHealth.hpp"
#include "game/creatures/HostileEntity.hpp"
#include "game/hero/TrailhandNearEntitiesChecker.hpp"

void FightMusic::Describe(Fields<FightMusic>& fields)
{
    fields.Add<&FightMusic::_piece>("music");
    fields.Add<&FightMusic::_peace>("peace", AtLeast(0));
}

void FightMusic::Start()
{
    _health->healthChanged.AddListener<&FightMusic::OnHealthChanged>(this);
}

void FightMusic::OnHealthChanged(int previous, int current, Component* source)
{
    if (current < previous && dynamic_cast<HostileEntity*>(source))
        _quiet = 0;
}

void FightMusic::Update()
{
    _quiet = _nearby->IsHeroHunted() ? 0 : _quiet + _clocks->GetDelta();
    if (_quiet >= _peace)
        _played.Release();
    else if (!_played)
        _played = _music->Play(_piece.name);
}
