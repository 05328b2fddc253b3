#include "game/core/localization/Localization.hpp"
#include "game/debug/catalogue/Catalogue.hpp"

void ListLocalizationCheats(CheatList& cheats)
{
    cheats.Choice("Set Debug Mode",
                  [](LocalizationDebugMode mode, Localization& texts) { texts.StartDebugMode(mode); });
    for (const Language& language : cheats.GetGame().Get<Localization>().GetLanguages())
        cheats.Button(language.name, [name = language.name](Localization& texts) {
            texts.StopDebugMode();
            texts.SetLanguage(name);
        });
}
