#include "game/debug/DebugTypes.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/input/Input.hpp"
#include "engine/platform/Device.hpp"
#include "engine/scene/ComponentTypes.hpp"
#include "game/debug/CheatController.hpp"
#include "game/debug/FrameRateDisplay.hpp"
#include "game/debug/menu/CheatMenuUI.hpp"
#include "game/debug/menu/CheatRows.hpp"

void AddDebugTypes(ComponentTypes& types, ClassRegistry&)
{
    types.Add<CheatMenuUI>("CheatMenuUI");
    types.Add<UtilityButtonCheatUI>("UtilityButtonCheatUI");
    types.Add<ButtonCheatUI>("ButtonCheatUI");
    types.Add<ToggleCheatUI>("ToggleCheatUI");
    types.Add<LogCheatUI>("LogCheatUI");
    types.Add<EnumButtonCheatUI>("EnumButtonCheatUI");
    types.Add<FieldButtonCheatUI>("FieldButtonCheatUI");
    types.Add<SliderCheatUI>("SliderCheatUI");
    types.Add<FrameRateText>("FrameRateText");
}
