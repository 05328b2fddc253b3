#include "engine/app/EngineTypes.hpp"

#include "engine/behaviour/BehaviourTypes.hpp"
#include "engine/motion/MotionTypes.hpp"
#include "engine/physics/PhysicsTypes.hpp"
#include "engine/render/RenderTypes.hpp"
#include "engine/ui/UiTypes.hpp"
#include "engine/video/MediaTypes.hpp"

void AddEngineTypes(ComponentTypes& types, ClassRegistry& classes)
{
    AddPhysicsTypes(types);
    AddRenderTypes(types);
    AddUiTypes(types);
    AddUiStyles(classes);
    AddMotionTypes(types);
    AddMediaTypes(types);
    AddBehaviourTypes(types, classes);
}
