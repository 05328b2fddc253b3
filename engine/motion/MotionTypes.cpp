#include "engine/motion/MotionTypes.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/motion/AnimationSets.hpp"
#include "engine/motion/Animator.hpp"
#include "engine/motion/Figure.hpp"
#include "engine/motion/FigureShapes.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/GameObject.hpp"

void AddMotionTypes(ComponentTypes& types)
{
    types.Add<Figure, WorldGraphic>("Figure");
    types.Add<Animator>("Animator");
}
