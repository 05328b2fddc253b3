#include "engine/behaviour/BehaviourFlow.hpp"

#include "engine/base/Random.hpp"
#include "engine/behaviour/BehaviourTree.hpp"
#include "engine/behaviour/Behaviours.hpp"

void BehaviourGroup::VisitChildren(Visitor visit)
{
    for (const BehaviourChild& child : children)
        visit(*child);
}

// All conditions before its first deed.
std::optional<bool> BehaviourSequence::IsCalledFor()
{
    std::optional<bool> answer;
    for (const BehaviourChild& child : children)
    {
        const auto called = child->IsCalledFor();
        if (!called)
            break;
        answer = called;
        if (!*called)
            break;
    }
    return answer;
}

BehaviourStatus BehaviourSequence::OnStep()
{
    for (; _current < children.size(); ++_current)
        if (const BehaviourStatus status = children[_current]->Step(); status != BehaviourStatus::Success)
            return status;
    return BehaviourStatus::Success;
}

std::optional<bool> Selector::IsCalledFor()
{
    bool isAnyOpen = false;
    for (const BehaviourChild& child : children)
    {
        const auto called = child->IsCalledFor();
        if (called && *called)
            return true;
        isAnyOpen |= !called;
    }
    return isAnyOpen ? std::nullopt : std::optional(false);
}

BehaviourStatus Selector::OnStep()
{
    for (; _current < children.size(); ++_current)
        if (const BehaviourStatus status = children[_current]->Step(); status != BehaviourStatus::Failure)
            return status;
    return BehaviourStatus::Failure;
}

BehaviourStatus Priority::OnStep()
{
    for (std::size_t i = 0; i < _current; ++i)
        if (children[i]->IsCalledFor().value_or(false))
        {
            children[_current]->Interrupt();
            _current = i;
        }
    return Selector::OnStep();
}

void Parallel::Describe(Fields<Parallel>& fields)
{
    BehaviourGroup::Describe(fields);
    fields.Add<&Parallel::ends>("ends");
}

void Parallel::OnStart()
{
    _isDone.assign(children.size(), false);
}

BehaviourStatus Parallel::OnStep()
{
    BehaviourStatus result = BehaviourStatus::Success;
    for (std::size_t i = 0; i < children.size(); ++i)
    {
        if (_isDone[i])
            continue;
        const BehaviourStatus status = children[i]->Step();
        _isDone[i] = status != BehaviourStatus::Running;
        if (status == BehaviourStatus::Running)
            result = BehaviourStatus::Running;
        else if (status == BehaviourStatus::Failure || ends == ParallelEnd::First)
        {
            VisitChildren([](BehaviourNode& child) { child.Interrupt(); });
            return status;
        }
    }
    return result;
}

std::optional<bool> Not::IsCalledFor()
{
    const auto called = child->IsCalledFor();
    return called ? std::optional(!*called) : std::nullopt;
}

BehaviourStatus Not::OnStep()
{
    const BehaviourStatus status = child->Step();
    return status == BehaviourStatus::Running   ? BehaviourStatus::Running
           : status == BehaviourStatus::Success ? BehaviourStatus::Failure
                                                : BehaviourStatus::Success;
}

void Repeat::Describe(Fields<Repeat>& fields)
{
    BehaviourDecorator::Describe(fields);
    fields.Add<&Repeat::times>("times");
}

BehaviourStatus Repeat::OnStep()
{
    const BehaviourStatus status = child->Step();
    if (status != BehaviourStatus::Success)
        return status;
    return ++_done == times.Get() ? BehaviourStatus::Success : BehaviourStatus::Running;
}

void Until::Describe(Fields<Until>& fields)
{
    BehaviourDecorator::Describe(fields);
    fields.Add<&Until::result>("result");
}

BehaviourStatus Until::OnStep()
{
    return child->Step() == result ? BehaviourStatus::Success : BehaviourStatus::Running;
}

void Cooldown::Describe(Fields<Cooldown>& fields)
{
    BehaviourDecorator::Describe(fields);
    fields.Add<&Cooldown::seconds>("seconds");
}

bool Cooldown::IsOver() const
{
    return GetTree().GetTime() >= _readyAt;
}

std::optional<bool> Cooldown::IsCalledFor()
{
    return IsRunning() || IsOver() ? child->IsCalledFor() : false;
}

BehaviourStatus Cooldown::OnStep()
{
    return _isAllowed ? child->Step() : BehaviourStatus::Failure;
}

void Cooldown::OnStop(BehaviourEnd)
{
    if (_isAllowed)
        _readyAt = GetTree().GetTime() + seconds.Get();
}

void Probability::Describe(Fields<Probability>& fields)
{
    BehaviourDecorator::Describe(fields);
    fields.Add<&Probability::chance>("chance");
}

std::optional<bool> Probability::IsCalledFor()
{
    return child->IsCalledFor().value_or(true) ? std::nullopt : std::optional(false);
}

void Probability::OnStart()
{
    _isDrawn = GetTree().GetRandom().Chance(chance.Get());
}

void Subtree::Describe(Fields<Subtree>& fields)
{
    fields.Add<&Subtree::tree>("tree", NotEmpty());
}

void Subtree::Construct()
{
    _root = _behaviours->Create(tree.name, _creature->GetBlackboard());
}

std::optional<bool> Subtree::IsCalledFor()
{
    return _root ? _root->IsCalledFor() : false;
}

void Subtree::VisitChildren(Visitor visit)
{
    if (_root)
        visit(*_root);
}

void While::Describe(Fields<While>& fields)
{
    BehaviourDecorator::Describe(fields);
    fields.Add<&While::condition>("condition", IsThere);
}

std::optional<bool> While::IsCalledFor()
{
    return condition->IsCalledFor().value_or(false) && child->IsCalledFor().value_or(true);
}

void While::VisitChildren(Visitor visit)
{
    visit(*condition);
    visit(*child);
}

BehaviourStatus While::OnStep()
{
    if (condition->IsCalledFor().value_or(false))
        return child->Step();
    child->Interrupt();
    return BehaviourStatus::Failure;
}
