#include "game/meta/MetaTypes.hpp"

#include "engine/scene/ComponentTypes.hpp"
#include "game/meta/guidance/ArrowHint.hpp"
#include "game/meta/guidance/TargetLocationMarker.hpp"
#include "game/meta/journey/HintTutorialSettings.hpp"

void AddMetaTypes(ComponentTypes& types, ClassRegistry& classes)
{
    classes.Add<HintTutorialSettings, SettingsAsset>("HintTutorialSettings");
    types.List<ArrowHint, ArrowHintAnimation, TargetLocationMarker>();
}
