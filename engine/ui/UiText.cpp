#include "engine/ui/UiText.hpp"

#include "engine/base/Fields.hpp"
#include "engine/render/AtlasPages.hpp"
#include "engine/render/Sprites.hpp"
#include "engine/text/Fonts.hpp"
#include "engine/ui/Graphic.hpp"
#include "engine/ui/UiPart.hpp"
#include "engine/ui/UiScreen.hpp"

void UiText::Describe(Fields<UiText>& fields)
{
    fields.Add<&UiText::_text>("text");
    fields.Add<&UiText::_font>("font");
    fields.Add<&UiText::_size>("size", AtLeast(1));
    fields.Add<&UiText::_smallestSize>("smallestSize", AtLeast(0));
    fields.Add<&UiText::_lineSpacing>("lineSpacing");
    fields.Add<&UiText::_align>("align");
    fields.Add<&UiText::_place>("place");
    fields.Add<&UiText::_wraps>("wraps");
    fields.Add<&UiText::_outline>("outline", AtLeast(0));
    fields.Add<&UiText::_outlineColour>("outlineColour");
}

void UiText::SetText(std::string_view text)
{
    if (_text == text)
        return;
    _text = text;
    _isShaped = false;
    Change();
}

void UiText::SetFontSize(float size)
{
    if (_size == size)
        return;
    _size = size;
    Change();
}

void UiText::Change()
{
    MarkVerticesDirty();
    MarkLayoutDirty();
}

void UiText::SetVisibleCharacters(std::size_t count)
{
    if (_visibleCharacters == count)
        return;
    _visibleCharacters = count;
    MarkVerticesDirty();
}

std::size_t UiText::CountCharacters()
{
    return GetLayout().CountCharacters();
}

TextLayout& UiText::GetLayout()
{
    if (!std::exchange(_isShaped, true))
        _layout.SetText(_text, _fonts->Get(_font));
    return _layout;
}

Extent UiText::Measure(Axis axis)
{
    if (axis == AxisX)
        return {0, GetLayout().Measure(GetFormat()).x, 0};
    const float height = GetLayout().Measure(GetFormat(), GetSize().x).y;
    return {height, height, 0};
}

Rect UiText::GetShownBox() const
{
    const Rect& letters = _layout.GetBox();
    return Rect::FromSize(GetRectTransform().GetRect().min + letters.min, letters.GetSize());
}

void UiText::FillMesh(UiMesh& mesh)
{
    const Rect rect = GetRectTransform().GetRect();
    GetLayout().Arrange(GetFormat(), rect.GetSize());
    const TextPaint paint{GetColour(), _outline, _outlineColour, _visibleCharacters};
    _layout.Draw(paint, *_pages, mesh.vertices);
    for (Vertex& vertex : mesh.vertices)
        vertex.at += rect.min;
    for (const TextLayout::Picture& picture : _layout.GetPictures(paint))
    {
        const Rect box = Rect::FromSize(picture.box.min + rect.min, picture.box.GetSize());
        mesh.Add(mesh.Stretch(_sprites->Find(picture.name), box), Colour{1, 1, 1, picture.opacity});
    }
}
