#include "engine/ui/UiTypes.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/text/Fonts.hpp"
#include "engine/ui/AddressableImage.hpp"
#include "engine/ui/Canvas.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/CellList.hpp"
#include "engine/ui/Grid.hpp"
#include "engine/ui/HitArea.hpp"
#include "engine/ui/LayoutElement.hpp"
#include "engine/ui/RectMask.hpp"
#include "engine/ui/Stack.hpp"
#include "engine/ui/Stylizer.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiParticles.hpp"
#include "engine/ui/UiScreen.hpp"
#include "engine/ui/UiStates.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/polygon/PolygonStyle.hpp"
#include "engine/ui/polygon/RoundedPolygon.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/Draggable.hpp"
#include "engine/ui/widgets/DropDown.hpp"
#include "engine/ui/widgets/Joystick.hpp"
#include "engine/ui/widgets/PageView.hpp"
#include "engine/ui/widgets/ProgressBar.hpp"
#include "engine/ui/widgets/SafeArea.hpp"
#include "engine/ui/widgets/TextInput.hpp"
#include "engine/ui/widgets/Toggle.hpp"
#include "engine/ui/widgets/TouchMarker.hpp"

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
    types.Add<AddressableImage, UiPart>("AddressableImage");
    types.Add<UiText, Graphic, UiPart>("Text");
    types.Add<RoundedPolygon, Graphic, UiPart>("Polygon");
    types.Add<UiParticles, Graphic, UiPart>("Particles");
    types.Add<HitArea, Graphic, UiPart>("HitArea");
    types.Add<Stylizer, UiPart>("Stylizer");

    types.Add<UiStates, UiPart>("States");
    types.Add<ObjectChoice, UiPart>("ObjectChoice");
    types.Add<SafeArea, UiPart>("SafeArea");
    types.Add<Button, UiPart>("Button");
    types.Add<Toggle, UiPart>("Toggle");
    types.Add<ToggleGroup, UiPart>("ToggleGroup");
    types.Add<ProgressBar, UiPart>("ProgressBar");
    types.Add<Slider, ProgressBar, UiPart>("Slider");
    types.Add<TextInput, UiPart>("TextInput");
    types.Add<ScrollView, UiPart>("ScrollView");
    types.Add<ScrollGrip, UiPart>("ScrollGrip");
    types.Add<PageView, ScrollView, UiPart>("PageView");
    types.Add<DropDown, UiPart>("DropDown");
    types.Add<Draggable, UiPart>("Draggable");
    types.Add<DropSlot, UiPart>("DropSlot");
    types.Add<Joystick, UiPart>("Joystick");
    types.Add<TouchMarker, UiPart>("TouchMarker");
}

void AddUiStyles(ClassRegistry& classes)
{
    classes.Add<PolygonStyle, SettingsAsset>("PolygonStyle");
}
