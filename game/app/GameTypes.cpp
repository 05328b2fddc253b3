#include "game/app/GameTypes.hpp"

#include "game/core/CoreTypes.hpp"
#include "game/core/localization/LocalizationTypes.hpp"

void AddGameTypes(ComponentTypes& types, ClassRegistry& classes)
{
    AddCoreTypes(types);
    AddLocalizationTypes(types, classes);
}
