#include "game/services/rateme/RateMeSettings.hpp"

void RateMeSettings::Describe(Fields<RateMeSettings>& fields)
{
    fields.Add<&RateMeSettings::condition>("condition");
    fields.Add<&RateMeSettings::retriggeringConditions>("retriggeringConditions");
    fields.Add<&RateMeSettings::resetOnNextExecution>("resetOnNextExecution");
    fields.Add<&RateMeSettings::isInGamePopupEnabled>("isInGamePopupEnabled");
    fields.Add<&RateMeSettings::feedbackAddress>("feedbackAddress");
}

std::vector<std::string> RateMeSettings::Validate() const
{
    Faults faults;
    if (!condition)
        faults.push_back("The condition cannot be null");
    else if (!condition->Validate().empty())
        faults.push_back("The condition has some errors");
    if (!isInGamePopupEnabled)
        return faults;
    if (retriggeringConditions.empty())
        faults.push_back("You need at least one retriggering condition");
    for (std::size_t i = 0; i < retriggeringConditions.size(); ++i)
        if (!retriggeringConditions[i])
            faults.push_back("The retriggering condition at position " + std::to_string(i + 1) + " is null");
        else if (!retriggeringConditions[i]->Validate().empty())
            faults.push_back("The triggering condition at position " + std::to_string(i + 1) + " has some errors");
    return faults;
}
