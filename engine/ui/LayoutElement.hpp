// What a designer wants for a rectangle in a layout, whatever its content asks for.
#pragma once

#include "engine/ui/UiPart.hpp"

class LayoutElement : public UiPart
{
public:
    static void Describe(Fields<LayoutElement>& fields);

    Extent Apply(Axis axis, const Extent& content) const;

private:
    std::optional<float> _leastWidth, _leastHeight;
    std::optional<float> _preferredWidth, _preferredHeight;
    std::optional<float> _widthShare, _heightShare;
};
