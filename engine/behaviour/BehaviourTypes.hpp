// The nodes that trees are made of, by the names their files use. Each folder lists its own in one function:
//
//     void AddCreatureTasks(BehaviourTypes& types)
//     {
//         types.Add<FleeTask>("Flee");
//     }
#pragma once

#include "engine/base/FieldContext.hpp"
#include "engine/base/Fields.hpp"
#include "engine/behaviour/BehaviourNode.hpp"
#include "engine/scene/GameObject.hpp"

class ComponentTypes;

class BehaviourTypes
{
public:
    // With sequences, selectors and the like.
    explicit BehaviourTypes(ClassRegistry& classes);

    template <class Node>
    void Add(const std::string& name)
    {
        _classes->Add<Node, BehaviourNode>(name);
        _constructs[typeid(Node)] = [](BehaviourNode& node, const Resolver& resolver) {
            Inject(static_cast<Node&>(node), resolver);
        };
    }

    // Hands a node what its `Construct` asks for.
    void Construct(BehaviourNode& node, const Resolver& resolver) const
    {
        _constructs.at(typeid(node))(node, resolver);
    }

private:
    ClassRegistry* _classes;
    std::unordered_map<std::type_index, void (*)(BehaviourNode&, const Resolver&)> _constructs;
};

void AddBehaviourTypes(ComponentTypes& types);
