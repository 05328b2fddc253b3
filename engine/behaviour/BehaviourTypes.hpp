// The nodes that trees are made of, by the names their files use. Each folder lists its own in one function:
//
//     void AddCreatureTasks(ClassRegistry& classes)
//     {
//         AddBehaviour<FleeTask>(classes, "Flee");
//     }
#pragma once

#include "engine/base/FieldContext.hpp"
#include "engine/base/Fields.hpp"
#include "engine/behaviour/BehaviourNode.hpp"
#include "engine/scene/GameObject.hpp"

// The component, and sequences, selectors and the like.
void AddBehaviourTypes(ComponentTypes& types, ClassRegistry& classes);

// A node that knows what its `Construct` asks for, and those of its bases, which come first.
template <class Node, class... Bases>
class ConstructedBehaviour final : public Node
{
public:
    static void Describe(Fields<ConstructedBehaviour>& fields) { fields.template Include<Node>(); }

private:
    void TakeNeeds(const Resolver& resolver) override
    {
        (Inject<Bases>(*this, resolver), ...);
        Inject<Node>(*this, resolver);
    }
};

template <class Node, class... Bases>
void AddBehaviour(ClassRegistry& classes, const std::string& name)
{
    classes.Add<ConstructedBehaviour<Node, Bases...>, BehaviourNode>(name);
}
