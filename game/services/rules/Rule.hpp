// Something that happens when it is asked for and its condition holds. Code gives it what it does; content can state
// the condition and the order:
//
//     { "type": "RuleSettings", "condition": { … }, "actions": [ { "type": "Call", "name": "Ring the bell" } ] }
//
//     rule.Set(settings.condition.get(), {&_ring, &_answer});
//     auto asked = rule.TryTrigger();
//     if (co_await asked) …
#pragma once

#include "engine/assets/SettingsAssets.hpp"
#include "engine/base/Promise.hpp"
#include "game/services/rules/Conditions.hpp"

class Action
{
public:
    virtual ~Action() = default;
    // Settles when it is done. One that fails ends what comes after it.
    virtual Promise<> Execute() const = 0;
    virtual Faults Validate() const { return {}; }

    static void Describe(Fields<Action>&) {}
};

// Does what code tells it. Content only names it.
class CallAction : public Action
{
public:
    CallAction() = default;
    CallAction(std::string newName, std::function<Promise<>()> newCall)
        : name(std::move(newName)), call(std::move(newCall))
    {}
    Promise<> Execute() const override;

    std::string name;
    std::function<Promise<>()> call;

    static void Describe(Fields<CallAction>& fields);
};

struct RuleSettings : SettingsAsset
{
    std::unique_ptr<Condition> condition;
    std::vector<std::unique_ptr<Action>> actions;

    std::vector<std::string> Validate() const override;
    static void Describe(Fields<RuleSettings>& fields);
};

class Rule : public Owner
{
public:
    // Both outlive it, or are replaced in time. Without a condition it never holds.
    explicit Rule(EventDatabase& history) : _history(&history) {}
    void Set(const Condition* condition, std::vector<const Action*> actions);

    bool CanBeTriggered() const { return !_isRunning && _condition && _condition->IsSatisfied(*_history); }
    int GetTimesTriggered() const { return _timesTriggered; }

    // One action after another. False, and nothing happens, if the condition does not hold or it still runs from
    // before. Fails with the first action that does.
    Promise<bool> TryTrigger();

private:
    Promise<bool> Run();

    EventDatabase* _history;
    const Condition* _condition = nullptr;
    std::vector<const Action*> _actions;
    int _timesTriggered = 0;
    bool _isRunning = false;
};

void AddRules(ClassRegistry& classes);
