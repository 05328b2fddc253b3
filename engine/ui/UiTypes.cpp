#include "engine/ui/UiTypes.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/text/Fonts.hpp"
#include "engine/ui/Canvas.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/CellList.hpp"
#include "engine/ui/Grid.hpp"
#include "engine/ui/HitArea.hpp"
#include "engine/ui/LayoutElement.hpp"
#include "engine/ui/RectMask.hpp"
#include "engine/ui/Stack.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiParticles.hpp"
#include "engine/ui/UiScreen.hpp"
#include "engine/ui/UiText.hpp"

void AddUiTypes(ComponentTypes& types)
{
    types.Add<RectTransform>("RectTransform");
    types.Add<Canvas, UiPart>("Canvas");
    types.Add<CanvasGroup, UiPart>("CanvasGroup");
    types.Add<RectMask, UiPart>("RectMask");
    types.Add<LayoutElement, UiPart>("LayoutElement");
    types.Add<Stack, UiPart>("Stack");
    types.Add<Grid, UiPart>("Grid");
    types.Add<CellList, UiPart>("CellList");
    types.Add<UiImage, Graphic, UiPart>("Image");
    types.Add<UiText, Graphic, UiPart>("Text");
    types.Add<UiParticles, Graphic, UiPart>("Particles");
    types.Add<HitArea, Graphic, UiPart>("HitArea");
}
