#include "engine/render/RenderTypes.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/render/AtlasPages.hpp"
#include "engine/render/Camera.hpp"
#include "engine/render/DrawGroup.hpp"
#include "engine/render/EllipseLine.hpp"
#include "engine/render/Flock.hpp"
#include "engine/render/GroundDust.hpp"
#include "engine/render/GroundScatter.hpp"
#include "engine/render/GroundShape.hpp"
#include "engine/render/Grove.hpp"
#include "engine/render/Line.hpp"
#include "engine/render/ParticleSystem.hpp"
#include "engine/render/Picture.hpp"
#include "engine/render/PictureCamera.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/render/SeeThrough.hpp"
#include "engine/render/SpriteRenderer.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/render/Stirrer.hpp"
#include "engine/render/Trail.hpp"
#include "engine/render/Wall.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/GameObject.hpp"

void AddRenderTypes(ComponentTypes& types)
{
    types.Add<DrawGroup>("DrawGroup");
    types.Add<SpriteRenderer, WorldGraphic>("SpriteRenderer");
    types.Add<GroundShape, WorldGraphic>("GroundShape");
    types.Add<GroundScatter, WorldGraphic>("GroundScatter");
    types.Add<Grove, WorldGraphic>("Grove");
    types.Add<Wall, WorldGraphic>("Wall");
    types.Add<Flock, WorldGraphic>("Flock");
    types.Add<GroundDust>("GroundDust");
    types.Add<Stirrer>("Stirrer");
    types.Add<SeeThrough>("SeeThrough");
    types.Add<Line, WorldGraphic>("Line");
    types.Add<EllipseLine>("EllipseLine");
    types.Add<Trail, WorldGraphic>("Trail");
    types.Add<ParticleSystem, WorldGraphic>("ParticleSystem");
    types.Add<Camera>("Camera");
    types.Add<PictureCamera>("PictureCamera");
}
