#include "engine/ui/Stack.hpp"

#include "engine/base/Fields.hpp"
#include "engine/ui/UiPart.hpp"
#include "engine/ui/UiScreen.hpp"

void Stack::Describe(Fields<Stack>& fields)
{
    fields.Add<&Stack::_isVertical>("vertical");
    fields.Add<&Stack::_spacing>("spacing");
    fields.Add<&Stack::_padding>("padding");
    fields.Add<&Stack::_align>("align");
    fields.Add<&Stack::_stretches>("stretches");
}

Extent Stack::Measure(Axis axis)
{
    Extent all;
    int count = 0;
    GetRectTransform().ForEachArranged([&](RectTransform& child) {
        const Extent& extent = child.Measure(axis);
        all.share = std::max(all.share, extent.share);
        all.least = IsAlong(axis) ? all.least + extent.least : std::max(all.least, extent.least);
        all.preferred = IsAlong(axis) ? all.preferred + extent.preferred : std::max(all.preferred, extent.preferred);
        ++count;
    });
    const float around =
        _padding.Sum(axis) + (IsAlong(axis) ? _spacing * static_cast<float>(std::max(count - 1, 0)) : 0);
    return {all.least + around, all.preferred + around, all.share};
}

void Stack::Arrange(Axis axis)
{
    IsAlong(axis) ? ArrangeAlong(axis) : ArrangeAcross(axis);
}

void Stack::ArrangeAlong(Axis axis)
{
    float least = 0, preferred = 0, shares = 0;
    int count = 0;
    GetRectTransform().ForEachArranged([&](RectTransform& child) {
        const Extent& extent = child.Measure(axis);
        least += extent.least;
        preferred += extent.preferred;
        shares += extent.share;
        ++count;
    });
    const Rect rect = GetRectTransform().GetRect();
    const float room =
        rect.GetSize()[axis] - _padding.Sum(axis) - _spacing * static_cast<float>(std::max(count - 1, 0));
    // Too little room is taken from what children have above their least; more than enough goes to those with a share.
    const float squeeze = preferred > least ? std::clamp((room - least) / (preferred - least), 0.0f, 1.0f) : 1;
    const float left = std::max(room - preferred, 0.0f), forEachShare = shares > 0 ? left / shares : 0;
    const float unused = shares > 0 ? 0 : left;

    // Columns begin at the top.
    const bool isDown = axis == AxisY;
    float place =
        isDown ? rect.max.y - _padding.top - unused * (1 - _align.y) : rect.min.x + _padding.left + unused * _align.x;
    GetRectTransform().ForEachArranged([&](RectTransform& child) {
        const Extent& extent = child.Measure(axis);
        const float length = Mix(extent.least, extent.preferred, squeeze) + extent.share * forEachShare;
        child.SetAlong(axis, isDown ? place - length : place, length);
        place += (length + _spacing) * (isDown ? -1 : 1);
    });
}

void Stack::ArrangeAcross(Axis axis)
{
    const Rect rect = GetRectTransform().GetRect();
    const float room = rect.GetSize()[axis] - _padding.Sum(axis);
    GetRectTransform().ForEachArranged([&](RectTransform& child) {
        const float length = _stretches ? room : std::min(child.Measure(axis).preferred, room);
        child.SetAlong(axis, rect.min[axis] + _padding.GetLow(axis) + (room - length) * _align[axis], length);
    });
}
