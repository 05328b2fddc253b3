// Turns touches into what components hear of them. A component implements what it wants to know; the touch goes to the
// topmost object under it or, if nobody there listens, to the nearest object above that one where somebody does.
#pragma once

#include "engine/base/Faults.hpp"
#include "engine/base/Reasons.hpp"
#include "engine/input/Input.hpp"
#include "engine/scene/GameObject.hpp"

class UiScreen;

struct PointerEvent
{
    TouchId touch = 0;
    Vector2 position{0};          // in pixels
    Vector2 moved{0};             // since the last event of this touch
    Vector2 pressedAt{0};         // where it began
    GameObject* target = nullptr; // the topmost object under it now, if any
    bool isCancelled = false;     // it ends because something came between, not because the finger rose
};

class IPointerPress
{
public:
    virtual ~IPointerPress() = default;
    virtual void OnPointerDown(const PointerEvent&) {}
    // Wherever the finger is by then.
    virtual void OnPointerUp(const PointerEvent&) {}
};

class IPointerClick
{
public:
    virtual ~IPointerClick() = default;
    // Pressed and let go on the same object, and not dragged away with another one.
    virtual void OnPointerClick(const PointerEvent&) = 0;
};

class IPointerDrag
{
public:
    virtual ~IPointerDrag() = default;
    virtual void OnBeginDrag(const PointerEvent&) {}
    virtual void OnDrag(const PointerEvent&) {}
    virtual void OnEndDrag(const PointerEvent&) {}
};

class IPointerWheel
{
public:
    virtual ~IPointerWheel() = default;
    // Turns away from the player.
    virtual void OnWheel(float turns) = 0;
};

class Pointer
{
public:
    Pointer();

    // Once a frame, with all touches there are.
    void Step(std::span<const Touch> touches);
    // The mouse's wheel was turned there.
    void Turn(float turns, Vector2 position);
    // Whether a touch is on something of the screen, so that it is not meant for the world.
    bool Holds(TouchId touch) const;

    // Switched off, it lets go of everything: targets hear of the end, but of no click.
    void SetEnabled(bool isEnabled);
    // Without it, only the first finger counts until it is lifted.
    void SetMultiTouch(bool isMultiTouch) { _isMultiTouch = isMultiTouch; }

    // Something lies over the game and is no part of it, such as a form of the phone. Only what stands on it hears of
    // touches, also while the game has switched them off. The last one lies on top.
    Hold Cover(GameObject& cover) { return _covers.Add("something lies over the game", Ref<GameObject>(&cover)); }
    GameObject* FindCover() const { return _covers.GetLatest({}).Get(); }

    // From now on another object hears of this touch's drag. The former one is told that its own has ended.
    void HandDragTo(const PointerEvent& event, GameObject& object);

    // Calls a method of every component on an object that has it, such as Tell(list, &IPointerDrag::OnDrag, event): a
    // component can pass on what it does not use itself.
    template <class Listener>
    static void Tell(GameObject& object, void (Listener::*call)(const PointerEvent&), const PointerEvent& event)
    {
        const Ref<GameObject> alive(&object);
        for (std::size_t i = 0; alive && i < object.GetComponents().size(); ++i)
            if (Component* const component = object.GetComponents()[i]; component->IsRunning())
                if (auto* const listener = component->GetClass().template As<Listener>(*component))
                    Guarded([&] { (listener->*call)(event); }, component->GetClass().type);
    }

private:
    struct Press
    {
        PointerEvent event;                        // the last one
        Ref<GameObject> pressed, clicked, dragged; // who hears of what
        bool isDragging = false;
        bool isClick = true;
    };

    void Begin(const Touch& touch);
    void Move(const Touch& touch);
    void End(TouchId touch, bool isClick);
    void LetGo();
    bool IsListening() const { return _isEnabled || FindCover(); }
    Press* Find(TouchId touch);
    GameObject* FindTop(Vector2 position) const;
    // The same, or a small button that the finger has just missed.
    GameObject* FindMeant(Vector2 position) const;

    Needed<UiScreen> _screen;
    std::vector<Press> _presses;
    Reasons<Ref<GameObject>> _covers;
    bool _isEnabled = true;
    bool _isMultiTouch = true;
};
