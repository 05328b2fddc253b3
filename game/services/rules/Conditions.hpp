// What has to be so before something may happen, as content states it. What has happened is asked of an EventDatabase:
//
//     "condition": { "type": "AllOrAny", "satisfiedWhen": "ALL", "conditions": [
//         { "type": "TimeSinceInstall", "compareMethod": "GREATER_THAN", "targetValue": 1, "timeUnit": "DAYS" },
//         { "type": "EventRegisterCount", "eventName": "LEVEL_UP", "compareMethod": "GREATER_THAN", "targetValue": 4 }
//     ] }
//
//     if (condition->IsSatisfied(history)) …
#pragma once

#include "engine/base/EnumNames.hpp"
#include "engine/base/Fields.hpp"
#include "game/services/rules/EventDatabase.hpp"

class ClassRegistry;

DEFINE_ENUM(ECompareMethod, EQUAL_TO, NOT_EQUAL_TO, GREATER_THAN, LESS_THAN, GREATER_THAN_OR_EQUAL_TO,
            LESS_THAN_OR_EQUAL_TO);
DEFINE_ENUM(ESatisfiedWhen, ANY, ALL);
DEFINE_ENUM(ETimeUnit, SECONDS, MINUTES, HOURS, DAYS, WEEKS);

using Faults = std::vector<std::string>;

class Condition
{
public:
    virtual ~Condition() = default;
    virtual bool IsSatisfied(EventDatabase& history) const = 0;
    // What is wrong with it, for the content's checker.
    virtual Faults Validate() const { return {}; }

    static void Describe(Fields<Condition>&) {}
};

// As its author says.
class SimpleCondition : public Condition
{
public:
    SimpleCondition(bool newIsSatisfied = false) : isSatisfied(newIsSatisfied) {}
    bool IsSatisfied(EventDatabase&) const override { return isSatisfied; }

    bool isSatisfied;

    static void Describe(Fields<SimpleCondition>& fields);
};

// Compares a value with a target. Without a value it is not satisfied.
class CompareCondition : public Condition
{
public:
    bool IsSatisfied(EventDatabase& history) const override;
    virtual std::optional<int> GetCurrentValue(EventDatabase& history) const = 0;

    ECompareMethod compareMethod = ECompareMethod::EQUAL_TO;
    int targetValue = 0;

    static void Describe(Fields<CompareCondition>& fields);
};

class EventRegisterCountCondition : public CompareCondition
{
public:
    std::optional<int> GetCurrentValue(EventDatabase& history) const override;
    Faults Validate() const override;

    std::string eventName;

    static void Describe(Fields<EventRegisterCountCondition>& fields);
};

// The time since something happened last, in whole units. What never happened was not long ago, nor lately.
class TimeCondition : public CompareCondition
{
public:
    std::optional<int> GetCurrentValue(EventDatabase& history) const override;
    Faults Validate() const override;
    virtual std::string GetEventName() const = 0;

    ETimeUnit timeUnit = ETimeUnit::SECONDS;

    static void Describe(Fields<TimeCondition>& fields);
};

class EventLastRegisterCondition : public TimeCondition
{
public:
    std::string GetEventName() const override { return eventName; }
    Faults Validate() const override;

    std::string eventName;

    static void Describe(Fields<EventLastRegisterCondition>& fields);
};

class TimeSinceInstallCondition : public TimeCondition
{
public:
    static constexpr const char* GameInstalled = "Game Installed";
    std::string GetEventName() const override { return GameInstalled; }

    static void Describe(Fields<TimeSinceInstallCondition>& fields) { fields.Include<TimeCondition>(); }
};

// Asks them in their order, and no further than it has to. Without any it is satisfied.
class CompositeCondition : public Condition
{
public:
    bool IsSatisfied(EventDatabase& history) const override;
    Faults Validate() const override;

    std::vector<std::unique_ptr<Condition>> conditions;
    ESatisfiedWhen satisfiedWhen = ESatisfiedWhen::ANY;

    static void Describe(Fields<CompositeCondition>& fields);
};

// So many whole units; what is left over is dropped.
int CountUnits(TimeSpan time, ETimeUnit unit);

void AddConditions(ClassRegistry& classes);
