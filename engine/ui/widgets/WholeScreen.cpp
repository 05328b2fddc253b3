#include "engine/ui/widgets/WholeScreen.hpp"

#include "engine/ui/UiScreen.hpp"

void WholeScreen::OnEnable()
{
    UiPart::OnEnable();
    GetRectTransform().SetAnchors({{0, 0}, {1, 1}});
    Fit();
}

void WholeScreen::Fit()
{
    const GameObject* const parent = GetObject().GetParent();
    const RectTransform* const room = parent ? parent->Find<RectTransform>() : nullptr;
    if (!room)
        return;
    const Affine toPixels = parent->GetAffine();
    const Vector2 pixels(glm::length(toPixels.x), glm::length(toPixels.y)); // for one unit of the parent
    if (pixels.x <= 0 || pixels.y <= 0)                                     // it is squeezed flat, for now
        return;
    const Rect screen = GetScreen().GetBox(), taken = room->GetWorldBox();
    const Vector2 min = (screen.min - taken.min) / pixels, max = (screen.max - taken.max) / pixels;
    RectTransform& rect = GetRectTransform();
    if (rect.GetOffsetMin() != min || rect.GetOffsetMax() != max)
        rect.SetOffsets(min, max);
}
