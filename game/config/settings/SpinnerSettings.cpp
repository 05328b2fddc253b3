/*
 * Ties the spinner's price and number of spins to their names.
 */
#include "game/config/settings/SpinnerSettings.hpp"

#include "engine/base/Fields.hpp"

void SpinnerSettings::Describe(Fields<SpinnerSettings>& fields)
{
    fields.Add<&SpinnerSettings::spinnerCurrencyCost>("spinnerCurrencyCost");
    fields.Add<&SpinnerSettings::spinnerTotalSpins>("spinnerTotalSpins", AtLeast(0));
}
