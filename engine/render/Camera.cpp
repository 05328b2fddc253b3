#include "engine/render/Camera.hpp"

#include "engine/render/WorldView.hpp"
#include "engine/scene/ComponentTypes.hpp"

void Camera::Enter(ComponentTypes& types)
{
    types.Add<Camera>("Camera");
}
