#include "game/world/sounds/WorldSoundTypes.hpp"

#include "engine/scene/ComponentTypes.hpp"
#include "game/world/sounds/Ambience.hpp"
#include "game/world/sounds/CreatureVoice.hpp"
#include "game/world/sounds/FightMusic.hpp"
#include "game/world/sounds/MusicArea.hpp"

void AddWorldSoundTypes(ComponentTypes& types)
{
    types.List<Ambience, CreatureVoice, FightMusic, MusicArea>();
}
