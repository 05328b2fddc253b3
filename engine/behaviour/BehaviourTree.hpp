// Gives a creature its behaviour: steps its own copy of a tree once a frame, and begins anew when that ends. Stands
// still, in the middle of what it does, while it or its object is switched off.
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/behaviour/BehaviourNode.hpp"
#include "engine/behaviour/Blackboard.hpp"
#include "engine/scene/GameObject.hpp"

class Behaviours;
class Clocks;
class IRandom;

class BehaviourTree : public Component
{
public:
    static void Describe(Fields<BehaviourTree>& fields);

    // May be filled before the tree's first frame.
    Blackboard& GetBlackboard() { return _blackboard; }
    // Told to all that the creature is doing.
    void Send(std::string_view event);

    // Interrupts everything, and does nothing more until Restart.
    void Stop();
    void Restart();
    bool IsStopped() const { return _isStopped; }

    // For its nodes.
    float GetDelta() const;
    double GetTime() const; // of play
    IRandom& GetRandom() const { return *_random; }

protected:
    void Awake() override;
    void Start() override;
    void Update() override;
    void OnDisable() override;

private:
    void Adopt(BehaviourNode& node);

    NameIn<Behaviours> _tree;
    std::map<std::string, float> _variables; // what this creature's template sets otherwise than the tree
    Needed<Behaviours> _behaviours;
    Needed<const Clocks> _clocks;
    Needed<IRandom> _random;
    Blackboard _blackboard;
    std::unique_ptr<BehaviourNode> _root;
    bool _isStopped = false;
    bool _isStepping = false;
};
