#include "game/world/sounds/WorldSoundTypes.hpp"

#include "engine/base/Random.hpp"
#include "engine/render/WorldView.hpp"
#include "game/actors/CullableTarget.hpp"
#include "game/actors/EntityHealth.hpp"
#include "game/world/sounds/Ambience.hpp"
#include "game/world/sounds/CreatureVoice.hpp"
#include "game/world/sounds/FightMusic.hpp"
#include "game/world/sounds/MusicArea.hpp"

void AddWorldSoundTypes(ComponentTypes& types)
{
    types.Add<Ambience>("Ambience");
    types.Add<CreatureVoice>("CreatureVoice");
    types.Add<FightMusic>("FightMusic");
    types.Add<MusicArea>("MusicArea");
}
