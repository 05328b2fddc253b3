// A person or an animal, put together from drawings: it wears what it is given, looks where it goes, leans into its
// turns and stands on its shadow. One component draws all of it, so that a herd costs little; an Animator on the same
// object or above it moves its parts. Nothing is computed for figures that nobody sees.
#pragma once

#include "engine/assets/NameIn.hpp"
#include "engine/motion/FigureShapes.hpp"
#include "engine/motion/Pose.hpp"
#include "engine/render/SpriteName.hpp"
#include "engine/render/WorldGraphic.hpp"

#include <map>

class Animator;
class Clocks;
class Sprite;
class Sprites;

class Figure : public WorldGraphic, public IPosed
{
public:
    Colour colour;                // multiplies all of it
    Colour addColour{0, 0, 0, 1}; // added to it: a hit flash. Its opacity does not count

    static void Describe(Fields<Figure>& fields);

    // A name of figures.json: "hero", "Cow2", "BaseHorse-ridden".
    const std::string& GetKind() const { return _kind.name; }
    void SetKind(std::string_view kind);

    // Puts on another drawing: "hat", or "arm" for all whose names begin so ("rider-arm" in the saddle), perhaps with
    // one for its back. Empty shows nothing there; what the figure is drawn with comes back by TakeOff.
    void Wear(const std::string& part, std::string_view address, std::string_view fromBehind = {});
    void TakeOff(const std::string& part);
    // Has something at hand that clips take out when they need it: "axe", "gun".
    void Carry(const std::string& thing, std::string_view address) { _carried[thing].name = address; }

    // Left or right. Whether it faces up or down the screen follows from its movement.
    void SetLooksLeft(bool looksLeft) { _looksLeft = looksLeft; }
    // Keeps looking that way, wherever it goes. A zero vector ends that.
    void SetHeading(Vector2 direction);
    bool LooksLeft() const { return _looksLeft; }

    // Where something of it is now, in the world: the hand that holds the rope ("tool", the rider's on a horse).
    // `offset` is in the part's own space. Without such a part, its middle.
    Vector2 GetPoint(std::string_view part, Vector2 offset = Vector2(0));

    Rect GetBounds() const override;
    void Draw(DrawList& list, float pixelsPerUnit) override;
    void Prepare() override;

    int FindPart(std::string_view name) override;
    std::size_t CountParts() const override { return _parts.size() + 1; }
    void SwapSprite(int part, const std::string* address) override;

protected:
    void Awake() override;
    void Start() override;
    void OnParentChanged() override;

private:
    struct Part
    {
        Sprite* own = nullptr;
        Sprite* shown = nullptr;
        const std::string* swapped = nullptr;
        Affine place;
        float opacity = 1;
    };

    void ShowShape(const FigureShape& shape);
    void ChooseView();
    const std::string& FindSprite(const std::string& part, const std::string& drawn) const;
    void Dress();
    void FollowMovement();
    void PlaceParts();
    Affine PlaceRoot(const PartPose& pose) const;
    Affine PlacePart(std::size_t place, const PartPose& pose) const;
    Affine PlaceAhead(const FigureShape::Part& part, const Affine& parent, const PartPose& pose) const;
    void DrawShadow(DrawList& list, float pixelsPerUnit) const;
    void VisitDrawings(FunctionRef<void(Sprite&, float scale)> visit);

    Needed<const FigureShapes> _shapes;
    Needed<Sprites> _sprites;
    Needed<const Clocks> _clocks;
    Ref<Animator> _animator;

    NameIn<FigureShapes> _kind{"hero"};
    std::map<std::string, SpriteName> _worn; // by the beginning of the part's name
    std::map<std::string, std::string> _wornBehind;
    std::map<std::string, SpriteName, std::less<>> _carried;
    bool _hasShadow = true;

    const FigureShape* _side = nullptr;  // as it was drawn first
    const FigureShape* _shape = nullptr; // the view that is shown
    std::vector<Part> _parts;            // as in the shape
    Affine _root;
    float _height = 0; // above the ground
    Rect _box;         // around it, standing; larger than it ever gets

    bool _looksLeft = false;
    bool _hasHeading = false;
    float _depth = 0; // where it looks: from -1, towards us, to 1, away

    // What follows its movement with some delay.
    double _movedAt = -1;
    Vector2 _lastPosition{0};
    float _facing = 1, _shownDepth = 0;
    Vector2 _velocity{0};
    float _lean = 0, _leanSpeed = 0;
};
