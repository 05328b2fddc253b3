#include "engine/behaviour/BehaviourTypes.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Random.hpp"
#include "engine/behaviour/BehaviourFlow.hpp"
#include "engine/behaviour/BehaviourTree.hpp"
#include "engine/behaviour/Behaviours.hpp"

BehaviourTypes::BehaviourTypes(ClassRegistry& classes) : _classes(&classes)
{
    Add<Sequence>("Sequence");
    Add<Selector>("Selector");
    Add<Priority>("Priority");
    Add<Parallel>("Parallel");
    Add<Not>("Not");
    Add<Repeat>("Repeat");
    Add<Until>("Until");
    Add<Cooldown>("Cooldown");
    Add<Probability>("Probability");
    Add<While>("While");
}

void AddBehaviourTypes(ComponentTypes& types)
{
    types.Add<BehaviourTree>("BehaviourTree");
}
