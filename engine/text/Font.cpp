#include "engine/text/Font.hpp"

#include "engine/base/Log.hpp"
#include "engine/base/SlicedWork.hpp"
#include "engine/text/DistanceField.hpp"

#include <hb-ot.h>

namespace
{
constexpr std::size_t MostWords = 4096;

// Takes an outline from the font, in font units, to contours in pixels.
struct Pen
{
    Contours contours;
    float scale;

    static Contours& Of(void* pen) { return static_cast<Pen*>(pen)->contours; }
    static Vector2 At(void* pen, float x, float y) { return Vector2(x, y) * static_cast<Pen*>(pen)->scale; }
};

using Functions = hb_draw_funcs_t;
using State = hb_draw_state_t;

void MoveTo(Functions*, void* pen, State*, float x, float y, void*)
{
    Pen::Of(pen).Begin(Pen::At(pen, x, y));
}
void LineTo(Functions*, void* pen, State*, float x, float y, void*)
{
    Pen::Of(pen).LineTo(Pen::At(pen, x, y));
}
void QuadraticTo(Functions*, void* pen, State*, float cx, float cy, float x, float y, void*)
{
    Pen::Of(pen).CurveTo(Pen::At(pen, cx, cy), Pen::At(pen, x, y));
}
void CubicTo(Functions*, void* pen, State*, float ax, float ay, float bx, float by, float x, float y, void*)
{
    Pen::Of(pen).CurveTo(Pen::At(pen, ax, ay), Pen::At(pen, bx, by), Pen::At(pen, x, y));
}

Functions* GetDrawFunctions()
{
    static Functions* const functions = [] {
        Functions* const made = hb_draw_funcs_create();
        hb_draw_funcs_set_move_to_func(made, MoveTo, nullptr, nullptr);
        hb_draw_funcs_set_line_to_func(made, LineTo, nullptr, nullptr);
        hb_draw_funcs_set_quadratic_to_func(made, QuadraticTo, nullptr, nullptr);
        hb_draw_funcs_set_cubic_to_func(made, CubicTo, nullptr, nullptr);
        return made;
    }();
    return functions;
}
} // namespace

void Font::Release::operator()(hb_font_t* font) const
{
    hb_font_destroy(font);
}

Font::Font(const std::string& path)
{
    hb_blob_t* const file = hb_blob_create_from_file(path.c_str());
    hb_face_t* const face = hb_face_create(file, 0);
    _font.reset(hb_font_create(face));
    _pictures.resize(hb_face_get_glyph_count(face));
    _unit = 1.0f / static_cast<float>(hb_face_get_upem(face));
    hb_face_destroy(face);
    hb_blob_destroy(file);

    hb_font_extents_t extents{};
    hb_font_get_h_extents(_font.get(), &extents);
    _ascent = static_cast<float>(extents.ascender) * _unit;
    _descent = static_cast<float>(-extents.descender) * _unit;
    _lineHeight = _ascent + _descent + static_cast<float>(extents.line_gap) * _unit;

    hb_position_t capitals = 0;
    hb_ot_metrics_get_position_with_fallback(_font.get(), HB_OT_METRICS_TAG_CAP_HEIGHT, &capitals);
    _capitalHeight = static_cast<float>(capitals) * _unit;
    _spaceWidth = Shape(" ").width;
}

const Font::Word& Font::Shape(std::string_view word)
{
    if (const auto found = _words.find(word); found != _words.end())
        return found->second;
    if (_words.size() >= MostWords)
    {
        _olderWords = std::move(_words);
        _words.clear();
    }
    if (const auto older = _olderWords.find(word); older != _olderWords.end())
        return _words.insert(_olderWords.extract(older)).position->second;
    return _words.emplace(word, ShapeNew(word)).first->second;
}

Font::Word Font::ShapeNew(std::string_view text) const
{
    static hb_buffer_t* const buffer = hb_buffer_create();
    hb_buffer_clear_contents(buffer);
    hb_buffer_add_utf8(buffer, text.data(), static_cast<int>(text.size()), 0, static_cast<int>(text.size()));
    hb_buffer_guess_segment_properties(buffer);
    hb_shape(_font.get(), buffer, nullptr, 0);

    unsigned count = 0;
    const hb_glyph_info_t* const infos = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* const positions = hb_buffer_get_glyph_positions(buffer, &count);
    Word word;
    word.glyphs.reserve(count);
    for (unsigned i = 0; i < count; ++i)
    {
        const Vector2 offset = Vector2(positions[i].x_offset, positions[i].y_offset) * _unit;
        word.glyphs.push_back({Vector2(word.width, 0) + offset, infos[i].codepoint, infos[i].cluster});
        word.width += static_cast<float>(positions[i].x_advance) * _unit;
    }
    return word;
}

const SpriteImage* Font::FindPicture(std::uint32_t glyph, AtlasPages& pages)
{
    if (glyph >= _pictures.size())
        return nullptr;
    auto& picture = _pictures[glyph];
    if (!picture)
        picture = Draw(glyph, pages);
    return picture->box.IsEmpty() ? nullptr : &*picture;
}

SpriteImage Font::Draw(std::uint32_t glyph, AtlasPages& pages) const
{
    Pen pen{{}, FieldSize * _unit};
    hb_font_get_glyph_shape(_font.get(), glyph, GetDrawFunctions(), &pen);
    if (pen.contours.GetSegments().empty())
        return {};
    const Rect shape = pen.contours.GetBounds().Grown(FieldReach);
    const Vector2 corner = glm::floor(shape.min), size = glm::ceil(shape.max) - corner;
    const auto field =
        DistanceField::From(pen.contours, corner, static_cast<int>(size.x), static_cast<int>(size.y), FieldReach);
    Bitmap picture(field.width, field.height);
    std::transform(field.pixels.begin(), field.pixels.end(), picture.pixels.begin(),
                   [](std::uint8_t distance) { return ByteColour(0, 0, 0, distance); });
    Breathe(30);
    const auto place = pages.Add(picture);
    if (!place)
    {
        Log::Warning("The atlas pages are full: a letter stays invisible.");
        return {};
    }
    return {Rect::FromSize(corner / FieldSize, size / FieldSize), place->At({0, 0}), place->At({1, 1}), place->page};
}
