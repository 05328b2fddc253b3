#include "engine/ui/RectMask.hpp"

#include "engine/scene/ComponentTypes.hpp"
#include "engine/ui/UiPart.hpp"
#include "engine/ui/UiScreen.hpp"

void RectMask::Enter(ComponentTypes& types)
{
    types.Add<RectMask, UiPart>("RectMask");
}
