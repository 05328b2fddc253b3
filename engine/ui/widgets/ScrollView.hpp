// A window on something larger that a finger moves. It glides on when it is let go, gives way at the ends and springs
// back. Its object has a RectMask, and something that catches touches, such as a HitArea.
//
// Inside another one that scrolls the other way it passes on the drags that are not for it.
#pragma once

#include "engine/base/Signal.hpp"
#include "engine/ui/Pointer.hpp"
#include "engine/ui/UiPart.hpp"

class Clocks;

enum class Travel
{
    AtOnce,
    Gliding
};

class ScrollView : public UiPart, public IPointerPress, public IPointerDrag, public IPointerWheel
{
public:
    using Base = ScrollView;
    static void Describe(Fields<ScrollView>& fields);

    Signal<> moved;

    GameObject* GetContent() const { return _content ? &_content->GetObject() : nullptr; }
    bool Scrolls(Axis axis) const { return axis == AxisX ? _isHorizontal : _isVertical; }
    // Its content is longer that way than what is seen of it.
    bool HasMore(Axis axis) const;
    // Something is held over this place of the screen, for this frame: close to an edge, it shows more of what is
    // there.
    void MoveOnAtEdge(Vector2 place);

    // Moves no farther than needed until that is seen: a part of the content, or a box in that part's space (for cells
    // that do not exist yet: CellList::GetCellBox).
    void BringIntoView(const RectTransform& part, Travel travel = Travel::Gliding);
    void BringIntoView(const RectTransform& part, const Rect& box, Travel travel = Travel::Gliding);
    // 0 for its left or upper end, 1 for the other one.
    float GetPart(Axis axis) const;
    void SetPart(Axis axis, float part);

    void OnPointerDown(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnWheel(float turns) override;

protected:
    void Update() override;

    // Where the content comes to rest when it is let go at `place`.
    virtual Vector2 FindRest(Vector2 place) const;
    virtual void OnLetGo(Vector2 /*speed*/) {}
    virtual void OnRested() {}

    // From its left or upper end to the other one, as places of the content.
    std::pair<float, float> GetEnds(Axis axis) const;
    Vector2 GetPlace() const { return _content->GetObject().GetLocalPosition(); }
    void SetPlace(Vector2 place);
    void GlideTo(Vector2 place, Travel travel);
    bool IsHeld() const { return _isHeld; }

    bool _isHorizontal = false;
    bool _isVertical = true;

private:
    void Glide(float seconds);
    void ShowBar();

    Needed<Clocks> _clocks;
    Needed<Pointer> _pointer;
    Ref<RectTransform> _content;
    // Stretches over the part of its track, its parent, that is in view. Both hide if all is.
    Ref<RectTransform> _bar;

    bool _isHeld = false;
    bool _isAtRest = false;
    Vector2 _dragged{0}; // in this frame
    Vector2 _speed{0};   // in a second
    std::optional<Vector2> _goal;
};

// The track beside a list, for lists whose content is dragged itself: a finger on it moves the view to that height.
class ScrollGrip : public UiPart, public IPointerPress, public IPointerDrag
{
public:
    static void Describe(Fields<ScrollGrip>& fields);

    void OnPointerDown(const PointerEvent& event) override { MoveTo(event.position); }
    void OnDrag(const PointerEvent& event) override { MoveTo(event.position); }

private:
    void MoveTo(Vector2 position);

    Ref<ScrollView> _view;
};
