#include "game/services/rules/Rule.hpp"

#include "engine/base/Log.hpp"

void AddRules(ClassRegistry& classes)
{
    AddConditions(classes);
    classes.Add<CallAction, Action>("Call");
    classes.Add<RuleSettings, SettingsAsset>("RuleSettings");
}

void CallAction::Describe(Fields<CallAction>& fields)
{
    fields.Add<&CallAction::name>("name");
}

Promise<> CallAction::Execute() const
{
    if (call)
        return call();
    Log::Error("The action '{}' has nothing to do: no code has given it a call.", name);
    return Promise<>::Resolved();
}

void RuleSettings::Describe(Fields<RuleSettings>& fields)
{
    fields.Add<&RuleSettings::condition>("condition");
    fields.Add<&RuleSettings::actions>("actions");
}

std::vector<std::string> RuleSettings::Validate() const
{
    Faults faults;
    if (!condition)
        faults.push_back("Condition is null");
    else if (!condition->Validate().empty())
        faults.push_back("Condition has errors");
    if (actions.empty())
        faults.push_back("At least 1 action is required");
    for (std::size_t i = 0; i < actions.size(); ++i)
        if (!actions[i])
            faults.push_back("Action at position " + std::to_string(i) + " is null");
        else if (!actions[i]->Validate().empty())
            faults.push_back("Action at position " + std::to_string(i) + " has some errors");
    return faults;
}

void Rule::Set(const Condition* condition, std::vector<const Action*> actions)
{
    _condition = condition;
    _actions = std::move(actions);
}

Promise<bool> Rule::TryTrigger()
{
    if (!CanBeTriggered())
        return Promise<bool>::Resolved(false);
    _isRunning = true;
    const Promise<bool> over = Run();
    over.Finally(*this, [this] { _isRunning = false; });
    return over;
}

// An action may add others, or set the rule anew: then those come next.
Promise<bool> Rule::Run()
{
    for (std::size_t i = 0; i < _actions.size(); ++i)
        if (const Action* const action = _actions[i])
        {
            const Promise<> done = action->Execute();
            co_await done;
        }
    ++_timesTriggered;
    co_return true;
}
