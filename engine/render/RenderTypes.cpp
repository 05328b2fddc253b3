#include "engine/render/RenderTypes.hpp"

#include "engine/render/Camera.hpp"
#include "engine/render/DrawGroup.hpp"
#include "engine/render/EllipseLine.hpp"
#include "engine/render/Flock.hpp"
#include "engine/render/Floor.hpp"
#include "engine/render/GroundDust.hpp"
#include "engine/render/GroundScatter.hpp"
#include "engine/render/GroundShape.hpp"
#include "engine/render/Grove.hpp"
#include "engine/render/Line.hpp"
#include "engine/render/ParticleSystem.hpp"
#include "engine/render/PictureCamera.hpp"
#include "engine/render/SeeThrough.hpp"
#include "engine/render/SpriteRenderer.hpp"
#include "engine/render/Stirrer.hpp"
#include "engine/render/Trail.hpp"
#include "engine/render/Wall.hpp"
#include "engine/scene/ComponentTypes.hpp"

void AddRenderTypes(ComponentTypes& types)
{
    types.List<DrawGroup, SpriteRenderer, GroundShape, Floor, GroundScatter, Grove, Wall, Flock, GroundDust, Stirrer,
               SeeThrough, Line, EllipseLine, Trail, ParticleSystem, Camera, PictureCamera>();
}
