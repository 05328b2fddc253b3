// A text broken into lines. Setting the text shapes its words; arranging them anew, for another size or width, is
// cheap. Lengths are in the units of the font size, y up.
#pragma once

#include "engine/base/EnumNames.hpp"
#include "engine/render/Vertex.hpp"
#include "engine/text/Font.hpp"
#include "engine/text/RichText.hpp"

#include <limits>

DEFINE_ENUM(TextAlign, Left, Centre, Right);
// Middle puts capitals and digits in the middle, whatever hangs below the line.
DEFINE_ENUM(TextPlace, Top, Middle, Bottom);

struct TextFormat
{
    float size = 20;
    // With a smallest size the text is shrunk until it fits, but not below that.
    float smallestSize = 0;
    float lineSpacing = 1; // in lines of the font
    TextAlign align = TextAlign::Left;
    TextPlace place = TextPlace::Top;
    bool wraps = true; // a word wider than the line sticks out

    bool operator==(const TextFormat&) const = default;
};

struct TextPaint
{
    Colour colour;
    float outline = 0; // its width outside the letters, up to a seventh of the font size
    Colour outlineColour{0, 0, 0, 1};
    std::size_t characters = std::numeric_limits<std::size_t>::max(); // how many show, for text that types itself
};

class TextLayout
{
public:
    void SetText(std::string_view markedText, Font& font);
    void Arrange(const TextFormat& format, Vector2 room);

    // What the lines take of their room, as they are arranged now.
    const Rect& GetBox() const { return _box; }
    float GetFontSize() const { return _fontSize; }
    std::size_t CountLines() const { return _lineCount; }
    std::size_t CountCharacters() const; // marks do not count, a picture is one

    // What they would take, broken to a width or only where the text says so.
    Vector2 Measure(const TextFormat& format, float width = std::numeric_limits<float>::infinity()) const;

    // Adds quads for the letters, in a room whose corner is (0, 0).
    void Draw(const TextPaint& paint, AtlasPages& pages, std::vector<Vertex>& quads) const;

    // The pictures in the text, which are not ours to draw.
    struct Picture
    {
        std::string_view name;
        Rect box;
        float opacity;
    };
    std::vector<Picture> GetPictures(const TextPaint& paint) const;

private:
    // What stays together: a word, or the part of one that is in one ink; or a picture.
    struct Piece
    {
        std::uint32_t firstGlyph, glyphCount;
        std::uint32_t byte;
        std::uint16_t run;
        bool mayEndLine, mustEndLine;
        float width, space; // in parts of the font size; the space after it counts only within a line
        Vector2 at{0};      // on the base line
    };

    void AddPiece(std::size_t begin, std::size_t end, std::uint16_t run, char lineBreak);
    template <class Visit>
    void BreakLines(float width, Visit visit) const;
    float ChooseSize(const TextFormat& format, Vector2 room) const;
    std::size_t FindByte(std::size_t character) const;
    void DrawLayer(const TextPaint& paint, float outline, AtlasPages& pages, std::vector<Vertex>& quads) const;

    Font* _font = nullptr;
    RichText _rich;
    std::vector<Piece> _pieces;
    std::vector<Font::PlacedGlyph> _glyphs; // `byte` counts from the start of the text

    std::size_t _lineCount = 0;
    float _fontSize = 0;
    Rect _box{};
};
