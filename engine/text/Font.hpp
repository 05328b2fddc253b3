// One font file: its measures, its words put into glyphs, and the pictures of those glyphs. All lengths are parts of
// the font size, y up from the base line.
#pragma once

#include "engine/render/AtlasPages.hpp"
#include "engine/render/SpriteImage.hpp"

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>

struct hb_font_t;

// A font draws its glyphs onto one set of pages.
class Font
{
public:
    // A file that is missing or no font gives one without glyphs.
    explicit Font(const std::string& path);

    float GetAscent() const { return _ascent; }
    float GetDescent() const { return _descent; } // below the base line, positive
    float GetLineHeight() const { return _lineHeight; }
    float GetCapitalHeight() const { return _capitalHeight; }
    float GetSpaceWidth() const { return _spaceWidth; }

    struct PlacedGlyph
    {
        Vector2 at;
        std::uint32_t glyph;
        std::uint32_t byte; // where its character begins in the word
    };
    struct Word
    {
        std::vector<PlacedGlyph> glyphs;
        float width = 0;
    };
    // With the ligatures, kerning and accents the font wants. Words are remembered; the reference holds until the next
    // call.
    const Word& Shape(std::string_view word);

    // Pictures have this many pixels for the font size and show distances up to `FieldReach` pixels from the edge.
    static constexpr float FieldSize = 48;
    static constexpr float FieldReach = 8;
    // A glyph's distance field on the atlas pages, drawn when it is first asked for. Null for a space.
    const SpriteImage* FindPicture(std::uint32_t glyph, AtlasPages& pages);

private:
    struct Release
    {
        void operator()(hb_font_t* font) const;
    };
    struct Hash
    {
        using is_transparent = void;
        std::size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
    };
    using Words = std::unordered_map<std::string, Word, Hash, std::equal_to<>>;

    Word ShapeNew(std::string_view text) const;
    SpriteImage Draw(std::uint32_t glyph, AtlasPages& pages) const;

    std::unique_ptr<hb_font_t, Release> _font;
    float _unit = 1; // one font unit as a part of the font size
    float _ascent = 0, _descent = 0, _lineHeight = 0, _capitalHeight = 0, _spaceWidth = 0;
    std::vector<std::optional<SpriteImage>> _pictures; // by glyph

    // Shaped words. Once there are too many, they take the place of the older ones.
    Words _words, _olderWords;
};
