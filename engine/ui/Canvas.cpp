#include "engine/ui/Canvas.hpp"

#include "engine/base/Fields.hpp"
#include "engine/ui/UiPart.hpp"
#include "engine/ui/UiScreen.hpp"

void Canvas::Describe(Fields<Canvas>& fields)
{
    fields.Add<&Canvas::_isInWorld>("inWorld");
    fields.Add<&Canvas::_order>("order");
    fields.Add<&Canvas::_referenceSize>("referenceSize");
    fields.Add<&Canvas::_match>("match");
}

void Canvas::OnEnable()
{
    const GameObject* const parent = GetObject().GetParent();
    _isRoot = !parent || !parent->FindInParents<Canvas>(Search::All);
    if (_isRoot)
        GetScreen().AddCanvas(*this);
    UiPart::OnEnable();
}

void Canvas::OnDisable()
{
    if (_isRoot)
        GetScreen().RemoveCanvas(*this);
    UiPart::OnDisable();
}

const Canvas& Canvas::GetRoot() const
{
    const Canvas* root = this;
    for (const GameObject* above = GetObject().GetParent(); above; above = above->GetParent())
        if (const auto* canvas = above->Find<Canvas>())
            root = canvas;
    return *root;
}

void Canvas::SetOrder(std::optional<int> order)
{
    _order = order;
    GetScreen().MarkOrderDirty();
}

float Canvas::GetScaleFactor() const
{
    return glm::length(GetRoot().GetObject().GetAffine().x);
}

// The reference area fits into what is safe, so that whatever a template puts there can be seen and touched.
void Canvas::Fit(Vector2 pixels)
{
    const Vector2 scales = GetScreen().GetSafeArea().GetSize() / _referenceSize;
    const float scale =
        _match ? std::exp2(Mix(std::log2(scales.x), std::log2(scales.y), *_match)) : std::min(scales.x, scales.y);
    GetObject().SetLocal(pixels / 2.0f, 0, Vector2(scale));
    GetRectTransform().SetSize(pixels / scale);
}
