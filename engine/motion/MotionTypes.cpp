#include "engine/motion/MotionTypes.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/motion/AnimationSets.hpp"
#include "engine/motion/Animator.hpp"
#include "engine/motion/AutoRotate.hpp"
#include "engine/motion/FeedbackCalls.hpp"
#include "engine/motion/FeedbackPlayer.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/Figure.hpp"
#include "engine/motion/FigureShapes.hpp"
#include "engine/motion/Flasher.hpp"
#include "engine/motion/FollowPosition.hpp"
#include "engine/motion/IgnoreScale.hpp"
#include "engine/motion/LimitedLifetime.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "engine/motion/PooledEffect.hpp"
#include "engine/motion/VisualProgress.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/GameObject.hpp"

void AddMotionTypes(ComponentTypes& types)
{
    types.Add<Figure, WorldGraphic>("Figure");
    types.Add<Animator>("Animator");
    types.Add<Flasher>("Flasher");
    types.Add<FeedbackPlayer>("FeedbackPlayer");
    types.Add<FeedbackCalls>("FeedbackCalls");
    types.Add<PooledObject>("PooledObject");
    types.Add<PooledEffect>("PooledEffect");
    types.Add<VisualProgress>("VisualProgress");
    types.Add<AutoRotate>("AutoRotate");
    types.Add<FollowPosition>("FollowPosition");
    types.Add<IgnoreScale>("IgnoreScale");
    types.Add<LimitedLifetime>("LimitedLifetime");
}
