#include "engine/ui/widgets/Draggable.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/Canvas.hpp"
#include "engine/ui/Pointer.hpp"
#include "engine/ui/UiPart.hpp"
#include "engine/ui/UiScreen.hpp"
#include "engine/ui/widgets/ScrollView.hpp"

namespace
{
// What the finger travels, there and back included, before it carries; less is a tap on a locked one. Pixels of a
// screen with 720 lines.
constexpr float LiftingTravel = 40, TapTravel = 20;
constexpr float RestToLift = 0.35f; // seconds
constexpr float HomePull = 15;      // parts of the way a second
} // namespace

void Draggable::Describe(Fields<Draggable>& fields)
{
    fields.Add<&Draggable::_carrier>("carrier").Optional();
    fields.Add<&Draggable::_isLocked>("isLocked");
}

void Draggable::Awake()
{
    if (!_home)
        _home = GetObject().GetParent();
}

GameObject& Draggable::GetCarrier() const
{
    return _carrier ? *_carrier : GetObject().FindInParents<Canvas>(Search::All)->GetRoot().GetObject();
}

void Draggable::SetHome(GameObject& home)
{
    _home = &home;
    if (_state != State::AtHome || GetObject().GetParent() == &home)
        return;
    GetObject().SetParent(&GetCarrier(), true);
    _state = State::GoingHome;
}

void Draggable::OnPointerDown(const PointerEvent& event)
{
    _finger = event.position;
    _travelled = _restedFor = 0;
    if (_state == State::AtHome)
        _state = State::Pressed;
    else if (_state == State::GoingHome)
        Lift();
}

void Draggable::OnBeginDrag(const PointerEvent& event)
{
    Travel(glm::distance(event.position, event.pressedAt) - glm::length(event.moved));
}

void Draggable::Travel(float pixels)
{
    _travelled += pixels * 720 / GetScreen().GetSize().y;
}

void Draggable::OnDrag(const PointerEvent& event)
{
    Travel(glm::length(event.moved));
    _finger = event.position;
    if (_state == State::Pressed)
        FollowPressed(event);
    if (_state == State::Carried)
        GetObject().SetPosition(_finger);
}

void Draggable::FollowPressed(const PointerEvent& event)
{
    ScrollView* const list = _travelled < TapTravel ? nullptr : FindListToMove(event.position - event.pressedAt);
    if (list)
    {
        _state = State::AtHome;
        _pointer->HandDragTo(event, list->GetObject());
    }
    else if (!_isLocked && _travelled >= LiftingTravel)
        Lift();
}

ScrollView* Draggable::FindListToMove(Vector2 way) const
{
    const Axis axis = std::abs(way.x) > std::abs(way.y) ? AxisX : AxisY;
    auto* const list = GetObject().FindInParents<ScrollView>();
    return list && (_isLocked || list->HasMore(axis)) ? list : nullptr;
}

void Draggable::Lift()
{
    GameObject& object = GetObject();
    object.SetParent(&GetCarrier(), true);
    object.SetSiblingIndex(std::numeric_limits<std::size_t>::max());
    object.SetPosition(_finger);
    _state = State::Carried;
    lifted.Notify();
}

void Draggable::OnPointerUp(const PointerEvent& event)
{
    const bool isSlowTap = _state == State::Carried && _restedFor >= RestToLift && _travelled < TapTravel;
    if (_state == State::Carried && !isSlowTap)
        return Drop(event);
    if (_state != State::Pressed && !isSlowTap)
        return;
    _state = isSlowTap ? State::GoingHome : State::AtHome;
    if (!event.isCancelled && (!_isLocked || _travelled < TapTravel))
        clicked.Notify();
}

void Draggable::Drop(const PointerEvent& event)
{
    _state = State::GoingHome;
    if (event.isCancelled)
        return;
    for (const GameObject* hit : GetScreen().FindAt(event.position))
        if (!hit->IsWithin(GetObject()))
            if (auto* const target = hit->FindInParents<IDropTarget>())
                return target->OnDrop(*this, event);
}

void Draggable::Update()
{
    if (_state == State::Pressed && !_isLocked && (_restedFor += _clocks->GetDelta(Clock::Frame)) >= RestToLift)
        Lift();
    if (_state == State::AtHome || _state == State::Pressed)
        return;
    if (!_home) // its screen has closed meanwhile
        return GetObject().Destroy();
    if (_state == State::Carried)
        return MoveListBelow();
    const Vector2 home = _home->Get<RectTransform>().GetWorldBox().GetCentre();
    const float part = std::min(_clocks->GetDelta(Clock::Frame) * HomePull, 1.0f);
    GetObject().SetPosition(Mix(GetObject().GetPosition(), home, part));
    if (glm::distance(GetObject().GetPosition(), home) < 1)
        Arrive();
}

void Draggable::MoveListBelow()
{
    for (const GameObject* hit : GetScreen().FindAt(_finger))
        if (!hit->IsWithin(GetObject()))
        {
            if (auto* const list = hit->FindInParents<ScrollView>())
                list->MoveOnAtEdge(_finger);
            return;
        }
}

void Draggable::Arrive()
{
    _state = State::AtHome;
    GetObject().SetParent(_home.Get(), true);
    GetRectTransform().SetAnchoredPosition({0, 0});
}

// --- slots

Draggable* DropSlot::GetContent() const
{
    Draggable* content = nullptr;
    GetWorld().ForEach<Draggable>([&](Draggable& each) { content = each.GetHome() == &GetObject() ? &each : content; });
    return content;
}

void DropSlot::OnDrop(Draggable& dropped, const PointerEvent&)
{
    GameObject* const from = dropped.GetHome();
    if (from == &GetObject())
        return;
    if (Draggable* const content = GetContent(); content && from)
        content->SetHome(*from);
    dropped.SetHome(GetObject());
    filled.Notify(dropped);
}
