// A rectangle of the user interface. Its anchors are two points of the parent's rectangle, from (0, 0) at the bottom
// left to (1, 1): where they coincide it keeps its size, where they lie apart it stretches with the parent.
//
// Everything is in units of the canvas, y up. The object stands at the pivot, a point of the rectangle, and its
// position is counted from the anchors: "at" in a template, and a move of the object itself, mean just that. Changes
// show at once, but for what layouts do: they wait until the frame is drawn, or until UpdateLayout.
#pragma once

#include "engine/base/Fields.hpp"
#include "engine/scene/GameObject.hpp"
#include "engine/ui/Layout.hpp"

#include <array>
#include <optional>

class UiScreen;

struct Anchors
{
    Vector2 min{0.5f}, max{0.5f};
    bool operator==(const Anchors&) const = default;
};

// Written as words, "centre", "top left", "wide bottom", "fill"; or as a point [x, y], or two, [x, y, x, y]. A "wide"
// one stretches from left to right, a "tall" one from bottom to top, "fill" is both.
template <>
struct CustomValue<Anchors>
{
    static void Read(Anchors& anchors, const JsonValue& json, JsonReader& reader);
    static void Write(const Anchors& anchors, JsonWriter& writer);
};

class RectTransform : public Component
{
public:
    static void Describe(Fields<RectTransform>& fields);

    // --- how it lies in its parent
    const Anchors& GetAnchors() const { return _anchors; }
    Vector2 GetAnchoredPosition() const { return GetObject().GetLocalPosition() - _anchor; }
    Vector2 GetSizeDelta() const { return _sizeDelta; } // its size less the distance of the anchors
    // Its corners, seen from the anchors.
    Vector2 GetOffsetMin() const { return GetAnchoredPosition() - _sizeDelta * _pivot; }
    Vector2 GetOffsetMax() const { return GetOffsetMin() + _sizeDelta; }

    void SetAnchors(const Anchors& anchors);
    void SetPivot(Vector2 pivot);
    void SetAnchoredPosition(Vector2 position);
    void SetSizeDelta(Vector2 sizeDelta);
    void SetOffsets(Vector2 min, Vector2 max);
    void SetSize(Vector2 size); // whatever its anchors

    // --- where it is now
    Vector2 GetSize() const { return _size; }
    Rect GetRect() const { return Rect::FromSize(-_pivot * _size, _size); } // around the pivot
    std::array<Vector2, 4> GetWorldCorners() const; // bottom left, top left, top right, bottom right
    Rect GetWorldBox() const;
    bool Contains(Vector2 worldPoint) const; // on canvases over the screen, world points are pixels

    // --- layout
    // Brings all layouts on its canvas up to date, so that sizes and places can be read in mid-frame.
    void UpdateLayout();
    // What it shows needs another size.
    void MarkLayoutDirty();
    // What it asks for, remembered until it changes.
    const Extent& Measure(Axis axis);
    // For layouts: the near edge and the length, in the space of the parent.
    void SetAlong(Axis axis, float from, float length);
    // The children that a layout places: active ones that do not stand aside.
    template <class Visit>
    void ForEachArranged(Visit visit) const
    {
        for (GameObject* child : GetObject().GetChildren())
            if (RectTransform* const rect = child->Find<RectTransform>(); rect && rect->TakesPart())
                visit(*rect);
    }

protected:
    void Awake() override;
    void OnParentChanged() override;
    void OnChildrenChanged() override;

private:
    friend class UiScreen;

    RectTransform* FindParent() const;
    Rect GetRoom() const;
    ILayout* FindLayout() const;
    bool TakesPart() const { return GetObject().IsActive() && !GetObject().IsDying() && !_standsAside; }

    void Change();
    void ApplyMargins(const Margins& margins);
    void Place(const Rect& room);
    void PlaceAlong(Axis axis, const Rect& room);
    float FindAnchor(Axis axis, const Rect& room) const;
    void SetLength(Axis axis, float length);
    void MoveTo(Axis axis, float place);
    void Arrange(Axis axis);
    Extent MeasureContent(Axis axis) const;
    bool Fits(Axis axis) const { return axis == AxisX ? _fitsWidth : _fitsHeight; }

    Needed<UiScreen> _screen;
    Anchors _anchors;
    Vector2 _pivot{0.5f};
    Vector2 _sizeDelta{100};
    // From templates: how far its edges lie from the parent's, at the sides it is anchored to. Settles its position
    // and, where it stretches, its size.
    std::optional<Margins> _margins;
    bool _fitsWidth = false, _fitsHeight = false; // that side is as long as its content prefers
    bool _standsAside = false;

    Vector2 _anchor{0}; // the point between its anchors from which its position counts, in the parent's space
    Vector2 _size{0};
    Extent _extents[2];
    // A bit for each axis.
    std::uint8_t _measured = 0;
    std::uint8_t _toArrange = 0; // here or somewhere below; then it is set all the way up
};
