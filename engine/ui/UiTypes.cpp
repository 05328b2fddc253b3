#include "engine/ui/UiTypes.hpp"

#include "engine/scene/ComponentTypes.hpp"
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
#include "engine/ui/UiStates.hpp"
#include "engine/ui/UiText.hpp"
#include "engine/ui/polygon/PolygonStyle.hpp"
#include "engine/ui/polygon/RoundedPolygon.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/Draggable.hpp"
#include "engine/ui/widgets/DropDown.hpp"
#include "engine/ui/widgets/Joystick.hpp"
#include "engine/ui/widgets/KeyTap.hpp"
#include "engine/ui/widgets/PageView.hpp"
#include "engine/ui/widgets/ProgressBar.hpp"
#include "engine/ui/widgets/SafeArea.hpp"
#include "engine/ui/widgets/TextInput.hpp"
#include "engine/ui/widgets/Toggle.hpp"
#include "engine/ui/widgets/TouchMarker.hpp"
#include "engine/ui/widgets/WholeScreen.hpp"

void AddUiTypes(ComponentTypes& types)
{
    types.List<RectTransform, Canvas, CanvasGroup, RectMask, LayoutElement, Stack, Grid, CellList>();
    types.Add<UiImage>("Image");
    types.List<AddressableImage>();
    types.Add<UiText>("Text");
    types.Add<RoundedPolygon>("Polygon");
    types.Add<UiParticles>("Particles");
    types.List<HitArea, Stylizer>();

    types.Add<UiStates>("States");
    types.List<ObjectChoice, SafeArea, WholeScreen, Button, Toggle, ToggleGroup, ProgressBar, Slider, TextInput,
               ScrollView, ScrollGrip, PageView, DropDown, Draggable, DropSlot, Joystick, KeyTap, TouchMarker>();
}

void AddUiStyles(ClassRegistry& classes)
{
    classes.Add<PolygonStyle, SettingsAsset>("PolygonStyle");
}
