#include "engine/ui/LayoutElement.hpp"

#include "engine/base/Fields.hpp"

void LayoutElement::Describe(Fields<LayoutElement>& fields)
{
    fields.Add<&LayoutElement::_leastWidth>("leastWidth");
    fields.Add<&LayoutElement::_leastHeight>("leastHeight");
    fields.Add<&LayoutElement::_preferredWidth>("preferredWidth");
    fields.Add<&LayoutElement::_preferredHeight>("preferredHeight");
    fields.Add<&LayoutElement::_widthShare>("widthShare");
    fields.Add<&LayoutElement::_heightShare>("heightShare");
}

Extent LayoutElement::Apply(Axis axis, const Extent& content) const
{
    if (!IsRunning())
        return content;
    Extent wanted{(axis == AxisX ? _leastWidth : _leastHeight).value_or(content.least),
                  (axis == AxisX ? _preferredWidth : _preferredHeight).value_or(content.preferred),
                  (axis == AxisX ? _widthShare : _heightShare).value_or(content.share)};
    wanted.preferred = std::max(wanted.preferred, wanted.least);
    return wanted;
}
