#include "game/meta/MetaTypes.hpp"

#include "game/meta/journey/HintTutorialSettings.hpp"

void AddMetaTypes(ClassRegistry& classes)
{
    classes.Add<HintTutorialSettings, SettingsAsset>("HintTutorialSettings");
}
