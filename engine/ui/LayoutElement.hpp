// What a designer wants for a rectangle in a layout, whatever its content asks for.
#pragma once

#include "engine/ui/UiPart.hpp"

class LayoutElement : public UiPart
{
public:
    static void Describe(Fields<LayoutElement>& fields);
    static void Enter(ComponentTypes& types);

    // Without a value the content decides.
    void SetLeast(Axis axis, std::optional<float> length) { Set(axis == AxisX ? _leastWidth : _leastHeight, length); }
    void SetPreferred(Axis axis, std::optional<float> length)
    {
        Set(axis == AxisX ? _preferredWidth : _preferredHeight, length);
    }
    void SetShare(Axis axis, std::optional<float> share) { Set(axis == AxisX ? _widthShare : _heightShare, share); }

    Extent Apply(Axis axis, const Extent& content) const;

private:
    void Set(std::optional<float>& value, std::optional<float> wanted);

    std::optional<float> _leastWidth, _leastHeight;
    std::optional<float> _preferredWidth, _preferredHeight;
    std::optional<float> _widthShare, _heightShare;
};
