#include "engine/ui/widgets/SafeArea.hpp"

#include "engine/base/Fields.hpp"
#include "engine/ui/UiPart.hpp"
#include "engine/ui/UiScreen.hpp"

void SafeArea::Describe(Fields<SafeArea>& fields)
{
    fields.Add<&SafeArea::_sides>("sides");
    fields.Add<&SafeArea::_least>("least");
    fields.Add<&SafeArea::_extra>("extra");
}

void SafeArea::OnEnable()
{
    UiPart::OnEnable();
    GetRectTransform().SetAnchors({{0, 0}, {1, 1}});
    Fit();
}

Margins SafeArea::FindInsets() const
{
    const Rect screen = GetScreen().GetBox(), safe = GetScreen().GetSafeArea();
    const GameObject* const parent = GetObject().GetParent();
    const Affine toWorld = parent ? parent->GetAffine() : Affine();
    const Vector2 pixels(glm::length(toWorld.x), glm::length(toWorld.y)); // for one unit of the parent
    const auto inset = [&](Side side, float taken, float scale, float least, float extra) {
        const bool isHeeded = std::find(_sides.begin(), _sides.end(), side) != _sides.end();
        return isHeeded ? std::max(taken / scale, least) + extra : 0;
    };
    if (pixels.x <= 0 || pixels.y <= 0) // it is squeezed flat, for now
        return _insets;
    return {inset(Side::Left, safe.min.x - screen.min.x, pixels.x, _least.left, _extra.left),
            inset(Side::Bottom, safe.min.y - screen.min.y, pixels.y, _least.bottom, _extra.bottom),
            inset(Side::Right, screen.max.x - safe.max.x, pixels.x, _least.right, _extra.right),
            inset(Side::Top, screen.max.y - safe.max.y, pixels.y, _least.top, _extra.top)};
}

void SafeArea::Fit()
{
    _insets = FindInsets();
    const Vector2 min(_insets.left, _insets.bottom), max(-_insets.right, -_insets.top);
    RectTransform& rect = GetRectTransform();
    if (rect.GetOffsetMin() != min || rect.GetOffsetMax() != max)
        rect.SetOffsets(min, max);
}
