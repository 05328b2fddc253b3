/*
 * Ties the starting goods and the compensation gift to their names. Currencies come with amounts,
 * items as bare ids, and no limits are set here.
 */
#include "game/config/settings/NewPlayerSettings.hpp"

#include "engine/base/Fields.hpp"

void NewPlayerSettings::Describe(Fields<NewPlayerSettings>& fields)
{
    fields.Add<&NewPlayerSettings::startGameEquipment>("startGameEquipment");
    fields.Add<&NewPlayerSettings::startGameWithHorse>("startGameWithHorse");
    fields.Add<&NewPlayerSettings::startingCurrencies>("startingCurrencies");
    fields.Add<&NewPlayerSettings::compensationGiftCurrencies>("compensationGiftCurrencies");
    fields.Add<&NewPlayerSettings::compensationGiftItems>("compensationGiftItems");
}
