#include "engine/behaviour/BehaviourTypes.hpp"

#include "engine/behaviour/BehaviourFlow.hpp"
#include "engine/behaviour/BehaviourTree.hpp"
#include "engine/scene/ComponentTypes.hpp"

void AddBehaviourTypes(ComponentTypes& types, ClassRegistry& classes)
{
    types.List<BehaviourTree>();
    AddBehaviour<BehaviourSequence>(classes, "Sequence");
    AddBehaviour<Selector>(classes, "Selector");
    AddBehaviour<Priority>(classes, "Priority");
    AddBehaviour<Parallel>(classes, "Parallel");
    AddBehaviour<Not>(classes, "Not");
    AddBehaviour<Repeat>(classes, "Repeat");
    AddBehaviour<Until>(classes, "Until");
    AddBehaviour<Cooldown>(classes, "Cooldown");
    AddBehaviour<Probability>(classes, "Probability");
    AddBehaviour<Subtree>(classes, "Subtree");
    AddBehaviour<While>(classes, "While");
}
