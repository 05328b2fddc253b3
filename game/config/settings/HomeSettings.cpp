#include "game/config/settings/HomeSettings.hpp"

#include "engine/base/Fields.hpp"

void HomeSettings::Describe(Fields<HomeSettings>& fields)
{
    fields.Add<&HomeSettings::craftSkipMinuteCost>("craftSkipMinuteCost");
    fields.Add<&HomeSettings::gemPassiveFarmingMax>("gemPassiveFarmingMax");
    fields.Add<&HomeSettings::gemPassiveFarmingIncomePerMinute>("gemPassiveFarmingIncomePerMinute");
    fields.Add<&HomeSettings::materialProductionSkipMinuteCost>("materialProductionSkipMinuteCost");
    fields.Add<&HomeSettings::caretakerProductionSlots>("caretakerProductionSlots");
    fields.Add<&HomeSettings::maxCaretakerSlots>("maxCaretakerSlots");
    fields.Add<&HomeSettings::caretakerCost>("caretakerCost");
}
