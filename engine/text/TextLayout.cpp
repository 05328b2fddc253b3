#include "engine/text/TextLayout.hpp"

#include "engine/text/DistanceField.hpp"

#include <linebreak.h>

namespace
{
constexpr float PictureSize = 1.2f; // in parts of the font size
constexpr float Boldness = 0.015f;  // as much thicker are the letters on each side: our look is a little heavier
constexpr float Slack = 0.001f;     // a text fits the width it was measured to have
constexpr float SizeStep = 0.5f;

bool IsSpace(char c)
{
    return c == ' ' || c == '\n' || c == '\r' || c == '\t';
}

bool IsFirstByte(char c) // of a character in UTF-8
{
    return (static_cast<unsigned char>(c) & 0xC0) != 0x80;
}

float GetLineRoom(const TextFormat& format, float size, float width)
{
    return format.wraps ? width / size : std::numeric_limits<float>::infinity();
}

// An ink may change the colour of the letters; what it makes clear has no outline either.
Colour ChooseColour(const TextPaint& paint, const RichText::Ink& ink, bool isOutline)
{
    const Colour letters = ink.colour ? ink.colour->WithOpacity(ink.colour->a * paint.colour.a) : paint.colour;
    const Colour& colour = isOutline ? paint.outlineColour : letters;
    return colour.WithOpacity(ink.opacity * letters.a * (isOutline ? colour.a : 1));
}

// For each byte, whether the line may or must end after it.
std::string FindBreaks(std::string_view text)
{
    static const bool isReady = (init_linebreak(), true);
    std::string breaks(text.size(), isReady ? '\0' : '\1');
    set_linebreaks_utf8(reinterpret_cast<const utf8_t*>(text.data()), text.size(), "en", breaks.data());
    if (!breaks.empty())
        breaks.back() = LINEBREAK_MUSTBREAK; // libunibreak 6 leaves the end open
    return breaks;
}

bool IsNumber(std::string_view text)
{
    return !text.empty() && text.find_first_not_of("0123456789") == std::string_view::npos;
}
} // namespace

void TextLayout::SetText(std::string_view markedText, Font& font)
{
    _font = &font;
    _rich = RichText::Parse(markedText);
    if (_rich.runs.empty() || _rich.runs.front().begin > 0)
        _rich.runs.insert(_rich.runs.begin(), {0, {}});
    _pieces.clear();
    _glyphs.clear();

    const std::string breaks = FindBreaks(_rich.text);
    std::uint16_t run = 0;
    for (std::size_t begin = 0, i = 0; i < breaks.size(); ++i)
    {
        const bool endsRun = run + 1u < _rich.runs.size() && i + 1 == _rich.runs[run + 1].begin;
        if (breaks[i] <= LINEBREAK_ALLOWBREAK || endsRun)
        {
            // The end of "to level 2" does not stand alone.
            const bool isHeld =
                breaks[i] == LINEBREAK_ALLOWBREAK && IsNumber(std::string_view(_rich.text).substr(i + 1));
            AddPiece(begin, i + 1, run, isHeld ? char(LINEBREAK_NOBREAK) : breaks[i]);
            begin = i + 1;
        }
        run += endsRun;
    }
}

void TextLayout::AddPiece(std::size_t begin, std::size_t end, std::uint16_t run, char lineBreak)
{
    Piece piece{};
    piece.firstGlyph = static_cast<std::uint32_t>(_glyphs.size());
    piece.byte = static_cast<std::uint32_t>(begin);
    piece.run = run;
    piece.mayEndLine = lineBreak <= LINEBREAK_ALLOWBREAK;
    piece.mustEndLine = lineBreak == LINEBREAK_MUSTBREAK;

    std::string_view word = std::string_view(_rich.text).substr(begin, end - begin);
    for (; !word.empty() && IsSpace(word.back()); word.remove_suffix(1))
        if (word.back() == ' ')
            piece.space += _font->GetSpaceWidth();

    if (!_rich.runs[run].ink.picture.empty())
        piece.width = PictureSize;
    else if (!word.empty())
    {
        const Font::Word& shaped = _font->Shape(word);
        piece.width = shaped.width;
        piece.glyphCount = static_cast<std::uint32_t>(shaped.glyphs.size());
        for (const Font::PlacedGlyph& glyph : shaped.glyphs)
            _glyphs.push_back({glyph.at, glyph.glyph, glyph.byte + piece.byte});
    }
    _pieces.push_back(piece);
}

// Calls `visit(first piece, piece after the last, width)` for each line. All widths are in parts of the font size.
template <class Visit>
void TextLayout::BreakLines(float room, Visit visit) const
{
    std::size_t begin = 0, end = 0; // of the line, up to the last place where it may end
    float width = 0, widthAtEnd = 0, widthToNext = 0;
    for (std::size_t i = 0; i < _pieces.size(); ++i)
    {
        const Piece& piece = _pieces[i];
        if (width + piece.width > room + Slack && end > begin)
        {
            visit(begin, end, widthAtEnd);
            begin = end;
            width -= widthToNext;
        }
        width += piece.width;
        if (piece.mayEndLine)
        {
            end = i + 1;
            widthAtEnd = width;
            widthToNext = width + piece.space;
        }
        width += piece.space;
        if (piece.mustEndLine)
        {
            visit(begin, end, widthAtEnd);
            begin = end;
            width = 0;
        }
    }
}

Vector2 TextLayout::Measure(const TextFormat& format, float width) const
{
    float widest = 0, lines = 0;
    BreakLines(GetLineRoom(format, format.size, width), [&](std::size_t, std::size_t, float line) {
        widest = std::max(widest, line);
        ++lines;
    });
    if (lines == 0)
        return {0, 0};
    const float height =
        (lines - 1) * _font->GetLineHeight() * format.lineSpacing + _font->GetAscent() + _font->GetDescent();
    return Vector2(widest, height) * format.size;
}

float TextLayout::ChooseSize(const TextFormat& format, Vector2 room) const
{
    if (format.smallestSize <= 0 || format.smallestSize >= format.size)
        return format.size;
    const auto fits = [&](float size) {
        TextFormat tried = format;
        tried.size = size;
        const Vector2 taken = Measure(tried, room.x);
        return taken.x <= room.x + Slack * size && taken.y <= room.y + Slack * size;
    };
    if (fits(format.size))
        return format.size;
    int low = 0,
        high = static_cast<int>((format.size - format.smallestSize) / SizeStep) + 1; // steps above the smallest
    while (high - low > 1)
    {
        const int middle = (low + high) / 2;
        (fits(format.smallestSize + static_cast<float>(middle) * SizeStep) ? low : high) = middle;
    }
    return format.smallestSize + static_cast<float>(low) * SizeStep;
}

void TextLayout::Arrange(const TextFormat& format, Vector2 room)
{
    TextFormat chosen = format;
    chosen.size = _fontSize = ChooseSize(format, room);
    const Vector2 size = Measure(chosen, room.x);
    _box = {};
    _lineCount = 0;
    if (_pieces.empty())
        return;

    const float step = _font->GetLineHeight() * format.lineSpacing * _fontSize;
    const float capitals = _font->GetCapitalHeight() * _fontSize, ascent = _font->GetAscent() * _fontSize;
    float y = room.y - ascent;
    if (format.place == TextPlace::Middle)
        y = (room.y + size.y - ascent - _font->GetDescent() * _fontSize - capitals) / 2;
    else if (format.place == TextPlace::Bottom)
        y = size.y - ascent;

    const float part = format.align == TextAlign::Left ? 0 : format.align == TextAlign::Centre ? 0.5f : 1;
    _box = Rect::FromSize({(room.x - size.x) * part, y + ascent - size.y}, size);
    BreakLines(GetLineRoom(format, _fontSize, room.x), [&](std::size_t begin, std::size_t end, float width) {
        float x = (room.x - width * _fontSize) * part;
        for (std::size_t i = begin; i < end; ++i)
        {
            _pieces[i].at = {x, y};
            x += (_pieces[i].width + _pieces[i].space) * _fontSize;
        }
        y -= step;
        ++_lineCount;
    });
}

std::size_t TextLayout::CountCharacters() const
{
    return static_cast<std::size_t>(std::count_if(_rich.text.begin(), _rich.text.end(), IsFirstByte));
}

// The byte at which that character begins.
std::size_t TextLayout::FindByte(std::size_t character) const
{
    if (character >= _rich.text.size())
        return _rich.text.size();
    const auto found =
        std::find_if(_rich.text.begin(), _rich.text.end(), [&](char c) { return IsFirstByte(c) && character-- == 0; });
    return static_cast<std::size_t>(found - _rich.text.begin());
}

void TextLayout::Draw(const TextPaint& paint, AtlasPages& pages, std::vector<Vertex>& quads) const
{
    // All outlines lie below all letters, so that none cuts into its neighbour.
    if (paint.outline > 0)
        DrawLayer(paint, paint.outline, pages, quads);
    DrawLayer(paint, 0, pages, quads);
}

void TextLayout::DrawLayer(const TextPaint& paint, float outline, AtlasPages& pages, std::vector<Vertex>& quads) const
{
    const float reach = Font::FieldReach / Font::FieldSize * _fontSize;
    const float outwards = std::min((outline + Boldness * _fontSize) / reach, 0.9f);
    const auto edge = static_cast<std::uint8_t>(DistanceField::Edge * (1 - outwards));
    const std::uint16_t fieldReach = ToHalf(reach * 2);
    const std::size_t end = FindByte(paint.characters);

    for (const Piece& piece : _pieces)
    {
        const ByteColour colour = ChooseColour(paint, _rich.runs[piece.run].ink, outline > 0);
        if (colour.a == 0)
            continue;
        for (const Font::PlacedGlyph& glyph : std::span(_glyphs).subspan(piece.firstGlyph, piece.glyphCount))
        {
            const SpriteImage* const letter = glyph.byte < end ? _font->FindPicture(glyph.glyph, pages) : nullptr;
            if (!letter)
                continue;
            quads.resize(quads.size() + 4);
            const auto quad = std::span(quads).last(4);
            PutSprite(quad, *letter, {{_fontSize, 0}, {0, _fontSize}, piece.at + glyph.at * _fontSize}, colour);
            for (Vertex& corner : quad)
            {
                corner.edge = edge;
                corner.fieldReach = fieldReach;
            }
        }
    }
}

std::vector<TextLayout::Picture> TextLayout::GetPictures(const TextPaint& paint) const
{
    std::vector<Picture> pictures;
    const std::size_t end = FindByte(paint.characters);
    for (const Piece& piece : _pieces)
    {
        const RichText::Ink& ink = _rich.runs[piece.run].ink;
        if (ink.picture.empty() || piece.byte >= end)
            continue;
        const float middle = piece.at.y + _font->GetCapitalHeight() * _fontSize / 2, half = PictureSize * _fontSize / 2;
        const Rect box{{piece.at.x, middle - half}, {piece.at.x + half * 2, middle + half}};
        pictures.push_back({ink.picture, box, ink.opacity * paint.colour.a});
    }
    return pictures;
}
