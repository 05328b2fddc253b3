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
#include "engine/scene/Resolver.hpp"

// The component, and sequences, selectors and the like.
void AddBehaviourTypes(ComponentTypes& types, ClassRegistry& classes);

template <class Node>
class NodeWithNeeds final : public Node
{
public:
    static void Describe(Fields<NodeWithNeeds>& fields) { fields.template Include<Node>(); }

private:
    void TakeNeeds(const Resolver& resolver) override
    {
        resolver.Hand(static_cast<Node*>(this), Needs::Of<Node>(), KindOf<Node>.name);
    }
};

template <class Node>
void AddBehaviour(ClassRegistry& classes, const std::string& name)
{
    classes.Add<NodeWithNeeds<Node>, BehaviourNode>(name);
}
