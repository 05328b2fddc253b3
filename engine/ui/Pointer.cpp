#include "engine/ui/Pointer.hpp"

#include "engine/ui/UiScreen.hpp"

namespace
{
// A finger never rests: so far it may slip before it drags, in pixels of a screen with 720 lines.
constexpr float DragDistance = 10;
// A finger needs 9 mm. So far beside a small button it still means that one, if nothing else there can be tapped: only
// on the screen's own plates, since beside them the world may be tapped.
constexpr float FingerReach = 20;

template <class Listener>
GameObject* FindListener(GameObject* object)
{
    for (; object; object = object->GetParent())
        for (Component* component : object->GetComponents())
            if (component->IsRunning() && component->GetClass().As<Listener>(*component))
                return object;
    return nullptr;
}

template <class Listener>
void TellIfAlive(const Ref<GameObject>& object, void (Listener::*call)(const PointerEvent&), const PointerEvent& event)
{
    if (object)
        Pointer::Tell(*object, call, event);
}
} // namespace

Pointer::Pointer()
{
    _covers.changed.Listen(_covers, [this] { LetGo(); });
}

void Pointer::Step(std::span<const Touch> touches)
{
    for (const Touch& touch : touches)
    {
        if (touch.phase == TouchPhase::Began)
            Begin(touch);
        else
            Move(touch);
        if (touch.phase == TouchPhase::Ended)
            End(touch.id, !touch.isCancelled);
    }
}

void Pointer::Turn(float turns, Vector2 position)
{
    GameObject* const target = IsListening() ? FindListener<IPointerWheel>(FindTop(position)) : nullptr;
    if (target)
        target->Find<IPointerWheel>()->OnWheel(turns);
}

bool Pointer::Holds(TouchId touch) const
{
    return std::any_of(_presses.begin(), _presses.end(), [&](const Press& press) {
        return press.event.touch == touch && (press.event.target || press.pressed || press.dragged);
    });
}

void Pointer::SetEnabled(bool isEnabled)
{
    _isEnabled = isEnabled;
    if (!IsListening())
        LetGo();
}

void Pointer::LetGo()
{
    while (!_presses.empty())
        End(_presses.back().event.touch, false);
}

Pointer::Press* Pointer::Find(TouchId touch)
{
    const auto found =
        std::find_if(_presses.begin(), _presses.end(), [&](const Press& press) { return press.event.touch == touch; });
    return found == _presses.end() ? nullptr : &*found;
}

GameObject* Pointer::FindTop(Vector2 position) const
{
    const GameObject* const cover = FindCover();
    const auto found = _screen->FindAt(position);
    const auto top =
        std::ranges::find_if(found, [cover](const GameObject* object) { return !cover || object->IsWithin(*cover); });
    return top == found.end() ? nullptr : *top;
}

GameObject* Pointer::FindMeant(Vector2 position) const
{
    GameObject* const top = FindTop(position);
    if (!top || FindListener<IPointerClick>(top) || FindListener<IPointerPress>(top))
        return top;
    const float reach = FingerReach * _screen->GetSize().y / 720;
    for (const float distance : {reach / 2, reach})
        for (float angle = 0; angle < 360; angle += 45)
            if (GameObject* const near = FindTop(position + Rotated({distance, 0}, angle));
                FindListener<IPointerClick>(near))
                return near;
    return top;
}

void Pointer::Begin(const Touch& touch)
{
    if (!IsListening() || Find(touch.id) || (!_isMultiTouch && !_presses.empty()))
        return;
    GameObject* const top = FindMeant(touch.position);
    const PointerEvent event{touch.id, touch.position, {0, 0}, touch.position, top, false};
    const Press press{event, FindListener<IPointerPress>(top), FindListener<IPointerClick>(top),
                      FindListener<IPointerDrag>(top)};
    _presses.push_back(press);
    TellIfAlive(press.pressed, &IPointerPress::OnPointerDown, event);
}

// Listeners may do anything, also end this touch: the press is looked up anew after each call.
void Pointer::Move(const Touch& touch)
{
    Press* press = Find(touch.id);
    if (!press || touch.position == press->event.position)
        return;
    press->event.moved = touch.position - press->event.position;
    press->event.position = touch.position;
    press->event.target = FindTop(touch.position);
    const PointerEvent event = press->event;

    const float distance = DragDistance * _screen->GetSize().y / 720;
    if (!press->isDragging && press->dragged && glm::distance(event.position, event.pressedAt) >= distance)
    {
        press->isDragging = true;
        press->isClick = press->dragged == press->clicked;
        TellIfAlive(Ref(press->dragged), &IPointerDrag::OnBeginDrag, event);
        press = Find(touch.id);
    }
    if (press && press->isDragging)
        TellIfAlive(Ref(press->dragged), &IPointerDrag::OnDrag, event);
}

void Pointer::End(TouchId touch, bool isClick)
{
    const Press* const found = Find(touch);
    if (!found)
        return;
    Press press = *found;
    press.event.isCancelled = !isClick;
    _presses.erase(_presses.begin() + (found - _presses.data()));

    const PointerEvent& event = press.event;
    const bool isOnTarget =
        press.clicked && FindListener<IPointerClick>(FindMeant(event.position)) == press.clicked.Get();
    TellIfAlive(press.pressed, &IPointerPress::OnPointerUp, event);
    if (isClick && press.isClick && isOnTarget)
        TellIfAlive(press.clicked, &IPointerClick::OnPointerClick, event);
    if (press.isDragging)
        TellIfAlive(press.dragged, &IPointerDrag::OnEndDrag, event);
}

void Pointer::HandDragTo(const PointerEvent& event, GameObject& object)
{
    Press* const press = Find(event.touch);
    if (!press)
        return;
    const Ref<GameObject> former = std::exchange(press->dragged, &object);
    press->isClick = false;
    if (std::exchange(press->isDragging, true))
        TellIfAlive(former, &IPointerDrag::OnEndDrag, event);
    Tell(object, &IPointerDrag::OnBeginDrag, event);
}
