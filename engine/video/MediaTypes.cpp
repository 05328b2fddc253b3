#include "engine/video/MediaTypes.hpp"

#include "engine/audio/Audio.hpp"
#include "engine/audio/LoopedSound.hpp"
#include "engine/base/Clocks.hpp"
#include "engine/base/Worker.hpp"
#include "engine/render/Picture.hpp"
#include "engine/scene/GameObject.hpp"
#include "engine/video/VideoPlayer.hpp"
#include "engine/video/VideoReader.hpp"
#include "engine/video/Videos.hpp"

void AddMediaTypes(ComponentTypes& types)
{
    types.Add<LoopedSound>("LoopedSound");
    types.Add<VideoPlayer>("VideoPlayer");
}
