#include "game/core/localization/LocalizationTypes.hpp"

#include "engine/scene/ComponentTypes.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/core/localization/KeyboardText.hpp"
#include "game/core/localization/LocalizationSettings.hpp"
#include "game/core/localization/LocalizedText.hpp"

void AddLocalizationTypes(ComponentTypes& types, ClassRegistry& classes)
{
    types.List<LocalizedText, KeyboardText>();
    classes.Add<LocalizationSettings, SettingsAsset>("LocalizationSettings");
}
