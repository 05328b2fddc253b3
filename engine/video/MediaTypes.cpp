#include "engine/video/MediaTypes.hpp"

#include "engine/audio/LoopedSound.hpp"
#include "engine/render/Picture.hpp"
#include "engine/scene/ComponentTypes.hpp"
#include "engine/video/VideoPlayer.hpp"

void AddMediaTypes(ComponentTypes& types)
{
    types.List<LoopedSound, VideoPlayer>();
}
