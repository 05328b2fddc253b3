// Something that a finger carries from one slot to another: an item's icon. It can be tapped as well. Let go, it tells
// what lies below, then glides home, wherever its home is by then.
//
// In a list that scrolls, a swipe along the list moves the list; a pull across it lifts the thing, and so does a finger
// that rests on it. Carried to the edge of a list, it moves that on.
#pragma once

#include "engine/base/Signal.hpp"
#include "engine/ui/Pointer.hpp"
#include "engine/ui/UiPart.hpp"

class Clocks;
class Draggable;
class ScrollView;

// What something can be dropped on: a component of the object under the finger, or of one above it.
class IDropTarget
{
public:
    virtual ~IDropTarget() = default;
    // It may give the thing another home.
    virtual void OnDrop(Draggable& dropped, const PointerEvent& event) = 0;
};

class Draggable : public UiPart, public IPointerPress, public IPointerDrag
{
public:
    static void Describe(Fields<Draggable>& fields);

    Signal<> clicked; // it was hardly moved
    Signal<> lifted;

    // The object in whose middle it rests: its parent, unless told otherwise.
    GameObject* GetHome() const { return _home.Get(); }
    // It goes there when it is next let go, or now if it lies idle.
    void SetHome(GameObject& home);

    // What it is put below while it is away from home: the whole canvas, unless told otherwise.
    void SetCarrier(GameObject& carrier) { _carrier = &carrier; }

    // A locked one can be tapped; drags on it move the list that it is in.
    void SetLocked(bool isLocked) { _isLocked = isLocked; }
    bool IsCarried() const { return _state == State::Carried; }
    // It may still become a tap.
    bool IsPressed() const { return _state == State::Pressed && !_isLocked; }

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;

protected:
    void Awake() override;
    void Update() override;

private:
    enum class State
    {
        AtHome,
        Pressed,
        Carried,
        GoingHome
    };
    GameObject& GetCarrier() const;
    void Travel(float pixels);
    void FollowPressed(const PointerEvent& event);
    ScrollView* FindListToMove(Vector2 way) const;
    void Lift();
    void Drop(const PointerEvent& event);
    void MoveListBelow();
    void Arrive();

    Needed<Clocks> _clocks;
    Needed<Pointer> _pointer;
    Ref<GameObject> _home;
    Ref<GameObject> _carrier;
    bool _isLocked = false;
    State _state = State::AtHome;
    Vector2 _finger{0};
    float _travelled = 0; // by the finger
    float _restedFor = 0;
};

// A place for one thing. What is dropped on it stays, and what was there goes where that came from.
class DropSlot : public UiPart, public IDropTarget
{
public:
    Signal<Draggable&> filled;

    Draggable* GetContent() const;
    void OnDrop(Draggable& dropped, const PointerEvent& event) override;
};
