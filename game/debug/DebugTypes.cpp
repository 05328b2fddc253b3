#include "game/debug/DebugTypes.hpp"

#include "engine/scene/ComponentTypes.hpp"
#include "game/debug/CattleEffectivenessScoreDisplay.hpp"
#include "game/debug/DebugHealthDisplay.hpp"
#include "game/debug/FrameRateDisplay.hpp"
#include "game/debug/menu/CheatMenuUI.hpp"
#include "game/debug/menu/CheatRows.hpp"

void AddDebugTypes(ComponentTypes& types, ClassRegistry&)
{
    types.List<CheatMenuUI, UtilityButtonCheatUI, ButtonCheatUI, ToggleCheatUI, LogCheatUI, EnumButtonCheatUI,
               FieldButtonCheatUI, SliderCheatUI, FrameRateText, DebugHealthText, CattleEffectivenessScoreDisplay>();
}
