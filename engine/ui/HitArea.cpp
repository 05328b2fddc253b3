#include "engine/ui/HitArea.hpp"

#include "engine/scene/ComponentTypes.hpp"
#include "engine/ui/Graphic.hpp"
#include "engine/ui/UiPart.hpp"
#include "engine/ui/UiScreen.hpp"

void HitArea::Enter(ComponentTypes& types)
{
    types.Add<HitArea, Graphic, UiPart>("HitArea");
}
