#include "game/services/rules/Conditions.hpp"

#include "engine/base/Text.hpp"

#include <algorithm>

namespace
{
void RequireName(const std::string& eventName, Faults& faults)
{
    if (Text::Trim(eventName).empty())
        faults.push_back("Please, input a valid event name");
}
} // namespace

void AddConditions(ClassRegistry& classes)
{
    classes.Add<SimpleCondition, Condition>("Simple");
    classes.Add<EventRegisterCountCondition, Condition>("EventRegisterCount");
    classes.Add<EventLastRegisterCondition, Condition>("EventLastRegister");
    classes.Add<TimeSinceInstallCondition, Condition>("TimeSinceInstall");
    classes.Add<CompositeCondition, Condition>("AllOrAny");
}

void SimpleCondition::Describe(Fields<SimpleCondition>& fields)
{
    fields.Add<&SimpleCondition::isSatisfied>("isSatisfied");
}

// --- comparing

void CompareCondition::Describe(Fields<CompareCondition>& fields)
{
    fields.Add<&CompareCondition::compareMethod>("compareMethod");
    fields.Add<&CompareCondition::targetValue>("targetValue");
}

bool CompareCondition::IsSatisfied(EventDatabase& history) const
{
    const std::optional<int> value = GetCurrentValue(history);
    if (!value)
        return false;
    switch (compareMethod)
    {
    case ECompareMethod::EQUAL_TO:
        return *value == targetValue;
    case ECompareMethod::NOT_EQUAL_TO:
        return *value != targetValue;
    case ECompareMethod::GREATER_THAN:
        return *value > targetValue;
    case ECompareMethod::LESS_THAN:
        return *value < targetValue;
    case ECompareMethod::GREATER_THAN_OR_EQUAL_TO:
        return *value >= targetValue;
    case ECompareMethod::LESS_THAN_OR_EQUAL_TO:
        return *value <= targetValue;
    }
    return false;
}

void EventRegisterCountCondition::Describe(Fields<EventRegisterCountCondition>& fields)
{
    fields.Include<CompareCondition>();
    fields.Add<&EventRegisterCountCondition::eventName>("eventName");
}

std::optional<int> EventRegisterCountCondition::GetCurrentValue(EventDatabase& history) const
{
    return history.GetMetaData(eventName).registerCount;
}

Faults EventRegisterCountCondition::Validate() const
{
    Faults faults;
    RequireName(eventName, faults);
    return faults;
}

// --- time

int CountUnits(TimeSpan time, ETimeUnit unit)
{
    const auto count = [&](std::int64_t seconds) {
        return static_cast<int>(time.ticks / (seconds * TimeSpan::TicksPerSecond));
    };
    switch (unit)
    {
    case ETimeUnit::SECONDS:
        return count(1);
    case ETimeUnit::MINUTES:
        return count(60);
    case ETimeUnit::HOURS:
        return count(3600);
    case ETimeUnit::DAYS:
        return count(86400);
    case ETimeUnit::WEEKS:
        return count(7 * 86400);
    }
    throw std::invalid_argument("There is no such unit of time.");
}

void TimeCondition::Describe(Fields<TimeCondition>& fields)
{
    fields.Include<CompareCondition>();
    fields.Add<&TimeCondition::timeUnit>("timeUnit");
}

std::optional<int> TimeCondition::GetCurrentValue(EventDatabase& history) const
{
    const std::optional<DateTime>& last = history.GetMetaData(GetEventName()).lastRegister;
    return last ? std::optional(CountUnits(history.GetNow() - *last, timeUnit)) : std::nullopt;
}

Faults TimeCondition::Validate() const
{
    return targetValue < 0 ? Faults{"Target Value cannot represent negative times"} : Faults();
}

void EventLastRegisterCondition::Describe(Fields<EventLastRegisterCondition>& fields)
{
    fields.Include<TimeCondition>();
    fields.Add<&EventLastRegisterCondition::eventName>("eventName");
}

Faults EventLastRegisterCondition::Validate() const
{
    Faults faults;
    RequireName(eventName, faults);
    std::ranges::copy(TimeCondition::Validate(), std::back_inserter(faults));
    return faults;
}

// --- several

void CompositeCondition::Describe(Fields<CompositeCondition>& fields)
{
    fields.Add<&CompositeCondition::conditions>("conditions");
    fields.Add<&CompositeCondition::satisfiedWhen>("satisfiedWhen");
}

bool CompositeCondition::IsSatisfied(EventDatabase& history) const
{
    const auto isSatisfied = [&](const auto& condition) {
        return condition && condition->IsSatisfied(history);
    };
    switch (satisfiedWhen)
    {
    case ESatisfiedWhen::ANY:
        return conditions.empty() || std::ranges::any_of(conditions, isSatisfied);
    case ESatisfiedWhen::ALL:
        return std::ranges::all_of(conditions,
                                   [&](const auto& condition) { return !condition || isSatisfied(condition); });
    }
    return false;
}

Faults CompositeCondition::Validate() const
{
    Faults faults;
    for (std::size_t i = 0; i < conditions.size(); ++i)
        if (!conditions[i])
            faults.push_back("Condition at index " + std::to_string(i) + " is null");
        else if (!conditions[i]->Validate().empty())
            faults.push_back("Condition at index " + std::to_string(i) + " has some errors");
    return faults;
}
