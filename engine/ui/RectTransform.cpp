#include "engine/ui/RectTransform.hpp"

#include "engine/base/JsonReader.hpp"
#include "engine/base/JsonWriter.hpp"
#include "engine/base/Text.hpp"
#include "engine/scene/ComponentTypes.hpp"
#include "engine/ui/LayoutElement.hpp"
#include "engine/ui/UiScreen.hpp"

namespace
{
constexpr std::uint8_t BothAxes = 3;

bool Apply(std::string_view word, Anchors& anchors)
{
    const auto set = [&](Axis axis, float min, float max) {
        anchors.min[axis] = min;
        anchors.max[axis] = max;
        return true;
    };
    return word == "left"     ? set(AxisX, 0, 0)
           : word == "right"  ? set(AxisX, 1, 1)
           : word == "wide"   ? set(AxisX, 0, 1)
           : word == "bottom" ? set(AxisY, 0, 0)
           : word == "top"    ? set(AxisY, 1, 1)
           : word == "tall"   ? set(AxisY, 0, 1)
           : word == "fill"   ? set(AxisX, 0, 1) && set(AxisY, 0, 1)
                              : word == "centre";
}
} // namespace

void CustomValue<Anchors>::Read(Anchors& anchors, const JsonValue& json, JsonReader& reader)
{
    Anchors read;
    if (json.Is(JsonKind::Text))
    {
        for (const std::string_view word : Text::Split(json.GetText(), ' '))
            if (!Apply(word, read))
                return reader.Fail(json, "must be of the words centre, left, right, wide, bottom, top, tall, fill");
    }
    else
    {
        std::vector<float> numbers;
        if (!reader.Read(numbers, json) || (numbers.size() != 2 && numbers.size() != 4))
            return reader.Fail(json, "must be words such as \"top left\", or two or four numbers");
        read.min = {numbers[0], numbers[1]};
        read.max = numbers.size() == 2 ? read.min : Vector2(numbers[2], numbers[3]);
    }
    anchors = read;
}

void CustomValue<Anchors>::Write(const Anchors& anchors, JsonWriter& writer)
{
    writer.Write(std::array{anchors.min.x, anchors.min.y, anchors.max.x, anchors.max.y});
}

void RectTransform::Describe(Fields<RectTransform>& fields)
{
    fields.Add<&RectTransform::_anchors>("anchors");
    fields.Add<&RectTransform::_pivot>("pivot");
    fields.Add<&RectTransform::_sizeDelta>("size");
    fields.Add<&RectTransform::_margins>("margins");
    fields.Add<&RectTransform::_fitsWidth>("fitsWidth");
    fields.Add<&RectTransform::_fitsHeight>("fitsHeight");
    fields.Add<&RectTransform::_standsAside>("standsAside");
}

void RectTransform::Awake()
{
    _screen->MarkOrderDirty();
    MarkLayoutDirty();
    Place(GetRoom());
}

void RectTransform::OnParentChanged()
{
    _screen->MarkOrderDirty();
    // It stands where it was put under the new parent, and counts that from its anchors there.
    const Rect room = GetRoom();
    _anchor = {FindAnchor(AxisX, room), FindAnchor(AxisY, room)};
    Change();
}

void RectTransform::OnChildrenChanged()
{
    _screen->MarkOrderDirty();
    MarkLayoutDirty();
}

// --- how it lies in its parent

void RectTransform::SetAnchors(const Anchors& anchors)
{
    _anchors = anchors;
    Change();
}

void RectTransform::SetPivot(Vector2 pivot)
{
    _pivot = pivot;
    Change();
}

void RectTransform::SetAnchoredPosition(Vector2 position)
{
    GetObject().SetLocalPosition(_anchor + position);
}

void RectTransform::SetSizeDelta(Vector2 sizeDelta)
{
    if (_sizeDelta == sizeDelta)
        return;
    _sizeDelta = sizeDelta;
    Change();
}

void RectTransform::SetOffsets(Vector2 min, Vector2 max)
{
    SetAnchoredPosition(min + (max - min) * _pivot);
    SetSizeDelta(max - min);
}

void RectTransform::SetSize(Vector2 size)
{
    SetSizeDelta(size - GetRoom().GetSize() * (_anchors.max - _anchors.min));
}

void RectTransform::Change()
{
    MarkLayoutDirty();
    const RectTransform* const parent = FindParent();
    const bool isArranged = parent && TakesPart() && parent->FindLayout();
    if (!isArranged)
        Place(GetRoom());
}

// --- where it is

std::array<Vector2, 4> RectTransform::GetWorldCorners() const
{
    const Rect rect = GetRect();
    const Affine& toWorld = GetObject().GetAffine();
    return {toWorld * rect.min, toWorld * Vector2(rect.min.x, rect.max.y), toWorld * rect.max,
            toWorld * Vector2(rect.max.x, rect.min.y)};
}

Rect RectTransform::GetWorldBox() const
{
    const auto corners = GetWorldCorners();
    Rect box{corners[0], corners[0]};
    for (const Vector2 corner : corners)
        box = box.Joined({corner, corner});
    return box;
}

bool RectTransform::Contains(Vector2 worldPoint) const
{
    return GetRect().Contains(GetObject().ToLocal(worldPoint));
}

// --- placing

RectTransform* RectTransform::FindParent() const
{
    const GameObject* const parent = GetObject().GetParent();
    return parent ? parent->Find<RectTransform>() : nullptr;
}

ILayout* RectTransform::FindLayout() const
{
    for (Component* component : GetObject().GetComponents())
        if (component->IsRunning())
            if (ILayout* layout = component->GetClass().As<ILayout>(*component))
                return layout;
    return nullptr;
}

// What its anchors are points of.
Rect RectTransform::GetRoom() const
{
    const RectTransform* const parent = FindParent();
    return parent ? parent->GetRect() : Rect();
}

float RectTransform::FindAnchor(Axis axis, const Rect& room) const
{
    return Mix(room.min[axis], room.max[axis], Mix(_anchors.min[axis], _anchors.max[axis], _pivot[axis]));
}

void RectTransform::ApplyMargins(const Margins& margins)
{
    Vector2 position = GetAnchoredPosition();
    for (const Axis axis : {AxisX, AxisY})
    {
        const float low = margins.GetLow(axis), high = margins.GetHigh(axis);
        const bool isStretched = _anchors.min[axis] != _anchors.max[axis];
        if (isStretched)
            _sizeDelta[axis] = -low - high;
        if (isStretched || _anchors.min[axis] == 0)
            position[axis] = low + _sizeDelta[axis] * _pivot[axis];
        else if (_anchors.min[axis] == 1)
            position[axis] = -high - _sizeDelta[axis] * (1 - _pivot[axis]);
    }
    SetAnchoredPosition(position);
}

// Follows its anchors, and so does all below it.
void RectTransform::Place(const Rect& room)
{
    if (const auto margins = std::exchange(_margins, std::nullopt))
        ApplyMargins(*margins);
    const Vector2 former = _size;
    PlaceAlong(AxisX, room);
    PlaceAlong(AxisY, room);
    if (_size == former)
        return;
    const bool isLayout = FindLayout() != nullptr;
    for (GameObject* child : GetObject().GetChildren())
        if (RectTransform* const rect = child->Find<RectTransform>(); rect && !(isLayout && rect->TakesPart()))
            rect->Place(GetRect());
}

void RectTransform::PlaceAlong(Axis axis, const Rect& room)
{
    if (!Fits(axis))
        SetLength(axis, room.GetSize()[axis] * (_anchors.max[axis] - _anchors.min[axis]) + _sizeDelta[axis]);
    const float position = GetAnchoredPosition()[axis];
    _anchor[axis] = FindAnchor(axis, room);
    MoveTo(axis, _anchor[axis] + position);
}

void RectTransform::SetLength(Axis axis, float length)
{
    if (_size[axis] == length)
        return;
    _size[axis] = length;
    // A new width may need another height, which is settled later in the same pass.
    _toArrange |= axis == AxisX ? BothAxes : 1 << AxisY;
    if (axis == AxisX)
        _measured &= ~(1 << AxisY);
    for (Component* component : GetObject().GetComponents())
        if (auto* const part = component->GetClass().As<UiPart>(*component))
            part->OnResized();
}

void RectTransform::MoveTo(Axis axis, float place)
{
    Vector2 position = GetObject().GetLocalPosition();
    position[axis] = place;
    GetObject().SetLocalPosition(position);
}

void RectTransform::SetAlong(Axis axis, float from, float length)
{
    SetLength(axis, length);
    MoveTo(axis, from + _pivot[axis] * length);
}

// --- layout

void RectTransform::MarkLayoutDirty()
{
    // All above a marked one are marked already.
    for (RectTransform* rect = this; rect; rect = rect->FindParent())
    {
        if (rect != this && rect->_toArrange == BothAxes && rect->_measured == 0)
            return;
        rect->_toArrange = BothAxes;
        rect->_measured = 0;
    }
}

void RectTransform::UpdateLayout()
{
    RectTransform* top = this;
    while (RectTransform* const parent = top->FindParent())
        top = parent;
    top->Arrange(AxisX);
    top->Arrange(AxisY);
}

void RectTransform::Arrange(Axis axis)
{
    if (!(_toArrange & 1 << axis))
        return;
    if (Fits(axis))
        SetLength(axis, Measure(axis).preferred);
    _toArrange &= ~(1 << axis);
    ILayout* const layout = FindLayout();
    if (layout)
        layout->Arrange(axis);
    const Rect room = GetRect();
    for (GameObject* child : GetObject().GetChildren())
    {
        RectTransform* const rect = child->Find<RectTransform>();
        if (!rect || !child->IsActive())
            continue;
        if (layout && rect->TakesPart())
            rect->_anchor[axis] = rect->FindAnchor(axis, room);
        else
            rect->PlaceAlong(axis, room);
        rect->Arrange(axis);
    }
}

const Extent& RectTransform::Measure(Axis axis)
{
    if (!(_measured & 1 << axis))
    {
        _extents[axis] = MeasureContent(axis);
        _measured |= 1 << axis;
    }
    return _extents[axis];
}

// What its parts ask for; without any, the size it was given.
Extent RectTransform::MeasureContent(Axis axis) const
{
    std::optional<Extent> asked;
    for (Component* component : GetObject().GetComponents())
        if (auto* const part = component->IsRunning() ? component->GetClass().As<IMeasured>(*component) : nullptr)
        {
            const Extent extent = part->Measure(axis), most = asked.value_or(Extent());
            asked = Extent{std::max(extent.least, most.least), std::max(extent.preferred, most.preferred),
                           std::max(extent.share, most.share)};
        }
    const float own = _sizeDelta[axis];
    const Extent extent = asked.value_or(Extent{own, own, 0});
    const auto* const element = GetObject().Find<LayoutElement>();
    return element ? element->Apply(axis, extent) : extent;
}
