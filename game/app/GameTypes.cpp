#include "game/app/GameTypes.hpp"

#include "game/core/localization/LocalizationTypes.hpp"

void AddGameTypes(ComponentTypes& types, ClassRegistry& classes)
{
    AddLocalizationTypes(types, classes);
}
