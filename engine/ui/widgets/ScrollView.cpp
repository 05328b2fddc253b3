#include "engine/ui/widgets/ScrollView.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/Pointer.hpp"
#include "engine/ui/UiPart.hpp"
#include "engine/ui/UiScreen.hpp"

namespace
{
constexpr float Friction = 3;      // what a glide loses, in parts a second
constexpr float Pull = 12;         // how fast it goes to where it rests
constexpr float Resistance = 0.4f; // how far it follows a finger beyond its ends
constexpr float WheelStep = 80;    // units for one turn
constexpr float Standing = 8;      // slower than that is no movement, in units a second
constexpr float EdgeWidth = 56;    // where something held over it moves it on
constexpr float EdgeSpeed = 600;   // at the edge itself, in units a second
} // namespace

void ScrollView::Describe(Fields<ScrollView>& fields)
{
    fields.Add<&ScrollView::_content>("content");
    fields.Add<&ScrollView::_isHorizontal>("horizontal");
    fields.Add<&ScrollView::_isVertical>("vertical");
    fields.Add<&ScrollView::_bar>("bar").Optional();
}

// --- places

std::pair<float, float> ScrollView::GetEnds(Axis axis) const
{
    const Rect view = GetRectTransform().GetRect(), content = _content->GetRect();
    const float low = view.min[axis] - content.min[axis], high = view.max[axis] - content.max[axis];
    const float start = axis == AxisX ? low : high, end = axis == AxisX ? high : low;
    const bool fits = content.GetSize()[axis] <= view.GetSize()[axis];
    return {start, fits ? start : end};
}

bool ScrollView::HasMore(Axis axis) const
{
    const auto [start, end] = GetEnds(axis);
    return Scrolls(axis) && start != end;
}

void ScrollView::MoveOnAtEdge(Vector2 place)
{
    const Vector2 point = GetObject().GetAffine().Inverse() * place;
    const Rect view = GetRectTransform().GetRect();
    const float step = EdgeSpeed * _clocks->GetDelta(Clock::Frame);
    Vector2 next = GetPlace();
    for (const Axis axis : {AxisX, AxisY})
        if (HasMore(axis))
            next[axis] += step * (std::max(1 - (point[axis] - view.min[axis]) / EdgeWidth, 0.0f) -
                                  std::max(1 - (view.max[axis] - point[axis]) / EdgeWidth, 0.0f));
    if (next != GetPlace())
        GlideTo(FindRest(next), Travel::AtOnce);
}

Vector2 ScrollView::FindRest(Vector2 place) const
{
    for (const Axis axis : {AxisX, AxisY})
        if (Scrolls(axis))
        {
            const auto [start, end] = GetEnds(axis);
            place[axis] = std::clamp(place[axis], std::min(start, end), std::max(start, end));
        }
    return place;
}

void ScrollView::SetPlace(Vector2 place)
{
    if (place == GetPlace())
        return;
    _content->GetObject().SetLocalPosition(place);
    moved.Notify();
}

float ScrollView::GetPart(Axis axis) const
{
    const auto [start, end] = GetEnds(axis);
    return start == end ? 0 : (GetPlace()[axis] - start) / (end - start);
}

void ScrollView::SetPart(Axis axis, float part)
{
    GetRectTransform().UpdateLayout();
    const auto [start, end] = GetEnds(axis);
    Vector2 place = GetPlace();
    place[axis] = Mix(start, end, part);
    GlideTo(place, Travel::AtOnce);
}

void ScrollView::GlideTo(Vector2 place, Travel travel)
{
    _speed = {0, 0};
    _isAtRest = false;
    _goal = place;
    if (travel == Travel::AtOnce)
        SetPlace(place);
}

void ScrollView::BringIntoView(const RectTransform& part, Travel travel)
{
    GetRectTransform().UpdateLayout();
    BringIntoView(part, part.GetRect(), travel);
}

void ScrollView::BringIntoView(const RectTransform& part, const Rect& box, Travel travel)
{
    GetRectTransform().UpdateLayout();
    const Affine toView = GetObject().GetAffine().Inverse() * part.GetObject().GetAffine();
    const Rect seen = toView.Around(box), view = GetRectTransform().GetRect();
    Vector2 place = GetPlace();
    for (const Axis axis : {AxisX, AxisY})
        if (Scrolls(axis))
            place[axis] +=
                std::max(view.min[axis] - seen.min[axis], 0.0f) + std::min(view.max[axis] - seen.max[axis], 0.0f);
    GlideTo(FindRest(place), travel);
}

// --- fingers

void ScrollView::OnPointerDown(const PointerEvent&)
{
    _speed = {0, 0};
}

void ScrollView::OnBeginDrag(const PointerEvent& event)
{
    const Vector2 way = glm::abs(event.position - event.pressedAt);
    const Axis axis = way.x > way.y ? AxisX : AxisY;
    if (!Scrolls(axis))
        for (GameObject* above = GetObject().GetParent(); above; above = above->GetParent())
            if (const auto* other = above->Find<ScrollView>(); other && other->Scrolls(axis))
                return _pointer->HandDragTo(event, *above);
    _isHeld = true;
    _isAtRest = false;
    _goal.reset();
}

void ScrollView::OnDrag(const PointerEvent& event)
{
    if (!_isHeld)
        return;
    Vector2 way = GetObject().GetAffine().Inverse().Turn(event.moved);
    const Vector2 place = GetPlace();
    for (const Axis axis : {AxisX, AxisY})
    {
        const auto [start, end] = GetEnds(axis);
        const float next = place[axis] + way[axis];
        if (!Scrolls(axis))
            way[axis] = 0;
        else if (next < std::min(start, end) || next > std::max(start, end))
            way[axis] *= Resistance;
    }
    _dragged += way;
    SetPlace(place + way);
}

void ScrollView::OnEndDrag(const PointerEvent&)
{
    if (std::exchange(_isHeld, false))
        OnLetGo(_speed);
}

void ScrollView::OnWheel(float turns)
{
    const Axis axis = _isVertical ? AxisY : AxisX;
    Vector2 place = _goal.value_or(GetPlace());
    place[axis] += turns * WheelStep * (axis == AxisX ? 1.0f : -1.0f);
    GlideTo(ScrollView::FindRest(place), Travel::Gliding);
}

// --- movement

void ScrollView::Update()
{
    const float seconds = _clocks->GetDelta(Clock::Frame);
    if (seconds <= 0)
        return;
    if (_isHeld) // a finger that stops before it lets go throws nothing
        _speed = Mix(_speed, std::exchange(_dragged, {0, 0}) / seconds, 0.4f);
    else
        Glide(seconds);
    ShowBar();
}

void ScrollView::Glide(float seconds)
{
    Vector2 place = GetPlace() + _speed * seconds;
    const Vector2 rest = _goal.value_or(FindRest(place));
    // Beyond an end, the spring takes the speed.
    _speed *= std::exp(-seconds * (place == rest ? Friction : Pull));
    if (glm::length(_speed) < Standing)
        _speed = {0, 0};
    place = glm::distance(place, rest) < 0.5f ? rest : Mix(place, rest, 1 - std::exp(-Pull * seconds));
    SetPlace(place);
    if (place != rest || _speed != Vector2(0))
        _isAtRest = false;
    else if (!std::exchange(_isAtRest, true))
    {
        _goal.reset();
        OnRested();
    }
}

void ScrollView::ShowBar()
{
    if (!_bar)
        return;
    const Axis axis = _isVertical ? AxisY : AxisX;
    const float part = std::min(GetSize()[axis] / std::max(_content->GetSize()[axis], 1.0f), 1.0f);
    const float start = std::clamp(GetPart(axis), 0.0f, 1.0f) * (1 - part);
    Anchors anchors = _bar->GetAnchors();
    anchors.min[axis] = axis == AxisX ? start : 1 - start - part;
    anchors.max[axis] = anchors.min[axis] + part;
    _bar->GetObject().GetParent()->SetActive(part < 1);
    if (anchors != _bar->GetAnchors())
        _bar->SetAnchors(anchors);
}

// --- the grip

void ScrollGrip::Describe(Fields<ScrollGrip>& fields)
{
    fields.Add<&ScrollGrip::_view>("view");
}

void ScrollGrip::MoveTo(Vector2 position)
{
    const Rect box = GetRectTransform().GetWorldBox();
    _view->SetPart(AxisY, std::clamp((box.max.y - position.y) / box.GetHeight(), 0.0f, 1.0f));
}
