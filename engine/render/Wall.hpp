// A wall without a seam: pieces side by side along a line. Ledges, canyons and caves bend with it; stakes, hedges and
// bushes stand upright; in the layer Air a roof of leaves hangs. Where it hides a rider, he shows through.
//
// The line is the wall's foot, from left to right; land beyond it is higher. Beside a GroundShape the wall takes the
// line of its road or, of an area, stands below its edge: the area is the land above, and the wall is seen wherever it
// faces us. Beside a Floor it stands around it: behind it, or as a near one before it, where only its upper edge is
// seen.
#pragma once

#include "engine/render/SpriteName.hpp"
#include "engine/render/WorldGraphic.hpp"

#include <optional>

class AtlasPages;
class Clocks;
class Sprite;
class Sprites;

class Wall : public WorldGraphic
{
public:
    struct Piece
    {
        SpriteName sprite;
        float weight = 1;
        bool isMirrored = false; // of a piece that is not left to chance
        static void Describe(Fields<Piece>& fields);
    };
    // A piece that must be there: the mouth of a cave. Without a sprite it is a gap, for stairs.
    struct Place
    {
        float at = 0; // units along the line
        SpriteName sprite;
        std::optional<Vector2> near = {}; // or where the line is nearest to it
        static void Describe(Fields<Place>& fields);
    };
    // Without its gaps, in its object's space: the foot, or the upper edge of what turns its back on us, from left to
    // right, and the way up the face. Nothing where there is no face.
    struct Stretch
    {
        Vector2 left, right, up;
    };

    std::vector<Vector2> points;
    std::vector<Piece> pieces; // by chance, never the same twice in a row
    std::vector<Piece> begins; // the first ones, from left to right
    std::vector<Piece> ends;   // the last ones
    std::vector<Place> places;
    float spacing = 4;        // from one piece to the next
    float height = 3.1f;      // of the edge above the foot
    bool isUpright = false;   // each piece stands by itself
    bool isNear = false;      // on our side of a Floor
    bool isMirroring = true;  // every other piece, by chance
    Vector2 scale{1, 1};      // of upright ones, least and most
    float sway = 0;           // of upright ones
    Colour shade{0, 0, 0, 0}; // that it throws on the ground before it
    float shadeWidth = 1;
    Colour colour;
    int seed = 1;

    static void Describe(Fields<Wall>& fields);

    // Also before it is awake.
    std::vector<Stretch> FindStretches() const;

    Rect GetBounds() const override { return _bounds; }
    void Draw(DrawList& list, float pixelsPerUnit) override;
    void Prepare() override;

protected:
    void Start() override;

private:
    // A place of the line: its foot, and the way from there to a unit above it.
    struct Knot
    {
        Vector2 foot{0}, up{0, 1};
        float along = 0;
    };
    struct Course
    {
        std::vector<Knot> knots;
        bool isLoop = false;
        float width = 1; // of its pieces, which are drawn a little out so that they fill it
        std::vector<std::pair<int, const Place*>> places; // by the number of the piece
    };
    // An upright piece, or a slice of a bent one.
    struct Slice
    {
        Knot left, right;
        Sprite* sprite;
        float from = 0, to = 0; // of the drawing, in its own units
        float size = 1;         // below zero: mirrored
        Rect bounds;
        bool isLeftEnd = false, isRightEnd = false; // where the wall turns its back on us, which an ink line shows
        bool isSteep = false;
        int before = 0, after = 0; // slices beside it, up to where the wall ends
    };

    std::vector<Course> FindCourses() const;
    Course MakeCourse(const std::vector<Vector2>& line, bool isLoop, bool isEdge) const;
    void FindPlaces(std::vector<Course>& courses) const;
    float GetLean() const;
    bool FacesUs(const Knot& left, const Knot& right) const;
    static float GetBreadth(const Knot& left, const Knot& right);
    Piece ChoosePiece(const Course& course, int number, const std::string& before, class PlaceNoise& noise) const;
    Piece Pick(float chance, const std::string& before) const;
    void AddPiece(const std::vector<Knot>& line, const Piece& piece, float middle, float stretch, float size);
    void AddSlice(Slice slice);
    void CountNeighbours();
    void DrawUpright(DrawList& list, const Slice& slice, float pixelsPerUnit) const;
    void DrawBent(DrawList& list, const Slice& slice, float pixelsPerUnit) const;
    void DrawInk(DrawList& list, const Slice& slice, Vector2 from, Vector2 to, float pixelsPerUnit) const;
    void DrawShade(DrawList& list, const Slice& slice) const;
    float FindOpacity(float foot, const Rect& covered) const;

    Needed<Sprites> _sprites;
    Needed<AtlasPages> _pages;
    Needed<const Clocks> _clocks;
    std::vector<Slice> _slices;
    std::vector<Rect> _runs; // around so many slices each
    Rect _bounds;
};
