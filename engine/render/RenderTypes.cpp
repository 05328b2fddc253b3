#include "engine/render/RenderTypes.hpp"

#include "engine/render/AtlasPages.hpp"
#include "engine/render/Camera.hpp"
#include "engine/render/DrawGroup.hpp"
#include "engine/render/GroundScatter.hpp"
#include "engine/render/GroundShape.hpp"
#include "engine/render/SpriteRenderer.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/GameObject.hpp"

void AddRenderTypes(ComponentTypes& types)
{
    types.Add<DrawGroup>("DrawGroup");
    types.Add<SpriteRenderer, WorldGraphic>("SpriteRenderer");
    types.Add<GroundShape, WorldGraphic>("GroundShape");
    types.Add<GroundScatter, WorldGraphic>("GroundScatter");
    types.Add<Camera>("Camera");
}
