#include "engine/behaviour/BehaviourNode.hpp"

BehaviourStatus BehaviourNode::Step()
{
    if (!_isRunning)
    {
        _isRunning = true;
        OnStart();
    }
    const BehaviourStatus status = OnStep();
    if (status != BehaviourStatus::Running)
    {
        _isRunning = false;
        OnStop(BehaviourEnd::Finished);
    }
    return status;
}

void BehaviourNode::Interrupt()
{
    if (!_isRunning)
        return;
    _isRunning = false;
    VisitChildren([](BehaviourNode& child) { child.Interrupt(); });
    OnStop(BehaviourEnd::Interrupted);
}

void BehaviourNode::Hear(std::string_view event)
{
    VisitChildren([&](BehaviourNode& child) {
        if (child._isRunning)
            child.Hear(event);
    });
}
