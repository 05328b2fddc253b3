#include "engine/render/DrawGroup.hpp"

#include "engine/scene/ComponentTypes.hpp"

void DrawGroup::Enter(ComponentTypes& types)
{
    types.Add<DrawGroup>("DrawGroup");
}
