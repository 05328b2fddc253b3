// Text in a rectangle. It may hold marks (see RichText.hpp). Its height is known as soon as the layout is up to date.
#pragma once

#include "engine/text/TextLayout.hpp"
#include "engine/ui/Graphic.hpp"

class Fonts;
class Sprites;

class UiText : public Graphic, public IMeasured
{
public:
    UiText() { _isTouchTarget = false; }
    static void Describe(Fields<UiText>& fields);

    const std::string& GetText() const { return _text; }
    void SetText(std::string_view text);

    // With a smallest size, the text is shrunk until it fits, and this is its largest.
    float GetFontSize() const { return _size; }
    void SetFontSize(float size);

    // For text that types itself: so many characters show, the rest keeps its place. Marks do not count.
    void SetVisibleCharacters(std::size_t count);
    std::size_t CountCharacters();

    // As it was last drawn: what its lines take, around the pivot, and the size that it was shrunk to.
    Rect GetShownBox() const;
    float GetShownFontSize() const { return _layout.GetFontSize(); }

    Extent Measure(Axis axis) override;

protected:
    void FillMesh(UiMesh& mesh) override;

private:
    TextFormat GetFormat() const { return {_size, _smallestSize, _lineSpacing, _align, _place, _wraps}; }
    TextLayout& GetLayout();
    void Change();

    Needed<Fonts> _fonts;
    Needed<Sprites> _sprites;
    Needed<AtlasPages> _pages;

    std::string _text;
    std::string _font = "Quicksand Bold";
    float _size = 20, _smallestSize = 0;
    float _lineSpacing = 1;
    TextAlign _align = TextAlign::Left;
    TextPlace _place = TextPlace::Middle;
    bool _wraps = true;
    float _outline = 0;
    Colour _outlineColour{0, 0, 0, 1};
    std::size_t _visibleCharacters = std::numeric_limits<std::size_t>::max();

    TextLayout _layout;
    bool _isShaped = false; // the layout holds the text
};
