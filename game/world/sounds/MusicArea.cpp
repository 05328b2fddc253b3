#include "game/world/sounds/MusicArea.hpp"

#include "engine/audio/Music.hpp"
#include "engine/scene/ComponentTypes.hpp"

void MusicArea::Enter(ComponentTypes& types)
{
    types.Add<MusicArea>("MusicArea");
}
