/*
 * Ties the ranch's crafting and income settings to their names, including some that have no effect
 * but keep their place in the settings.
 */
#include "game/config/settings/HomeSettings.hpp"

#include "engine/base/Fields.hpp"

void HomeSettings::Describe(Fields<HomeSettings>& fields)
{
    // Counted by minutes begun: with 61 seconds left, the price is that of two minutes.
    fields.Add<&HomeSettings::craftSkipMinuteCost>("craftSkipMinuteCost");
    fields.Add<&HomeSettings::gemPassiveFarmingMax>("gemPassiveFarmingMax", AtLeast(0));
    fields.Add<&HomeSettings::gemPassiveFarmingIncomePerMinute>("gemPassiveFarmingIncomePerMinute", AtLeast(0));
    fields.Add<&HomeSettings::materialProductionSkipMinuteCost>("materialProductionSkipMinuteCost");
    fields.Add<&HomeSettings::caretakerProductionSlots>("caretakerProductionSlots", AtLeast(0), AtMost(1000));
    fields.Add<&HomeSettings::maxCaretakerSlots>("maxCaretakerSlots", AtLeast(0), AtMost(1000));
    fields.Add<&HomeSettings::caretakerCost>("caretakerCost");
}
