#include "engine/behaviour/BehaviourTask.hpp"

#include "engine/behaviour/BehaviourTree.hpp"

float BehaviourTask::GetDelta() const
{
    return GetTree().GetDelta();
}

GameObject& BehaviourTask::GetObject() const
{
    return GetTree().GetObject();
}

void BehaviourTask::OnStart()
{
    _status = BehaviourStatus::Running;
    _elapsed = -GetDelta(); // its first frame counts from here
    if (!std::exchange(_isReady, true))
        Init();
    Start();
}

BehaviourStatus BehaviourTask::OnStep()
{
    _elapsed += GetDelta();
    if (_status == BehaviourStatus::Running)
        Update();
    return _status;
}

void BehaviourTask::OnStop(BehaviourEnd end)
{
    Stop(end);
    Renew();
}
