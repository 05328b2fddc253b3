#include "engine/behaviour/BehaviourTree.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Fields.hpp"
#include "engine/behaviour/Behaviours.hpp"
#include "engine/scene/Resolver.hpp"
#include "engine/scene/World.hpp"

void BehaviourTree::Describe(Fields<BehaviourTree>& fields)
{
    fields.Add<&BehaviourTree::_tree>("tree", NotEmpty());
    fields.Add<&BehaviourTree::_variables>("variables");
}

void BehaviourTree::Awake()
{
    for (const auto& [name, value] : _variables)
        _blackboard.Set(name, value);
}

void BehaviourTree::Start()
{
    _root = _behaviours->Create(_tree.name, _blackboard);
    if (_root)
        Adopt(*_root);
}

void BehaviourTree::Adopt(BehaviourNode& node)
{
    node._tree = this;
    node.TakeNeeds(Resolver(GetObject().GetScene().GetScope(), GetObject()));
    node.Construct();
    node.VisitChildren([this](BehaviourNode& child) { Adopt(child); });
}

void BehaviourTree::Update()
{
    if (!_root || _isStopped)
        return;
    struct Stepping // ends also when a task throws
    {
        bool& is;
        explicit Stepping(bool& flag) : is(flag) { is = true; }
        ~Stepping() { is = false; }
    };
    {
        const Stepping stepping(_isStepping);
        _root->Step();
    }
    if (_isStopped) // by one of its own tasks
        _root->Interrupt();
}

void BehaviourTree::OnDisable()
{
    if (GetObject().IsDying())
        Stop();
}

void BehaviourTree::Send(std::string_view event)
{
    if (_root && _root->IsRunning())
        _root->Hear(event);
}

void BehaviourTree::Stop()
{
    _isStopped = true;
    if (_root && !_isStepping)
        _root->Interrupt();
}

void BehaviourTree::Restart()
{
    if (_root && !_isStepping)
        _root->Interrupt();
    _isStopped = false;
}

float BehaviourTree::GetDelta() const
{
    return _clocks->GetDelta();
}

double BehaviourTree::GetTime() const
{
    return _clocks->Get(Clock::Game);
}
