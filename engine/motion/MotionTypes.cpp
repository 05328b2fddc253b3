#include "engine/motion/MotionTypes.hpp"

#include "engine/motion/Animator.hpp"
#include "engine/motion/AutoRotate.hpp"
#include "engine/motion/FeedbackCalls.hpp"
#include "engine/motion/FeedbackPlayer.hpp"
#include "engine/motion/Figure.hpp"
#include "engine/motion/Flasher.hpp"
#include "engine/motion/FollowPosition.hpp"
#include "engine/motion/IgnoreScale.hpp"
#include "engine/motion/LimitedLifetime.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "engine/motion/PooledEffect.hpp"
#include "engine/motion/Underfoot.hpp"
#include "engine/motion/VisualProgress.hpp"
#include "engine/scene/ComponentTypes.hpp"

void AddMotionTypes(ComponentTypes& types)
{
    types.List<Figure, Animator, Flasher, FeedbackPlayer, FeedbackCalls, PooledObject, PooledEffect, VisualProgress,
               Underfoot, AutoRotate, FollowPosition, IgnoreScale, LimitedLifetime>();
}
