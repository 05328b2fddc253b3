#include "engine/ui/polygon/PolygonLook.hpp"

#include "engine/base/Fields.hpp"

void LineWidth::Describe(Fields<LineWidth>& fields)
{
    fields.Add<&LineWidth::width>("width", AtLeast(0));
    fields.Add<&LineWidth::position>("position");
}

void BodySettings::Describe(Fields<BodySettings>& fields)
{
    fields.Add<&BodySettings::isOn>("on");
    fields.Add<&BodySettings::colour>("colour");
    fields.Add<&BodySettings::softness>("softness");
}

void ReliefSettings::Describe(Fields<ReliefSettings>& fields)
{
    fields.Add<&ReliefSettings::lip>("lip", AtLeast(0));
    fields.Add<&ReliefSettings::lipColour>("lipColour");
    fields.Add<&ReliefSettings::shine>("shine", AtLeast(0));
    fields.Add<&ReliefSettings::shineColour>("shineColour");
}

void StrokePattern::Describe(Fields<StrokePattern>& fields)
{
    fields.Add<&StrokePattern::sprite>("sprite");
    fields.Add<&StrokePattern::length>("length", AtLeast(0));
    fields.Add<&StrokePattern::offset>("offset");
}

void StrokeSettings::Describe(Fields<StrokeSettings>& fields)
{
    fields.Add<&StrokeSettings::isOn>("on");
    fields.Add<&StrokeSettings::line>("line");
    fields.Add<&StrokeSettings::colour>("colour");
    fields.Add<&StrokeSettings::softness>("softness");
    fields.Add<&StrokeSettings::pattern>("pattern");
}

void ShadowSettings::Describe(Fields<ShadowSettings>& fields)
{
    fields.Add<&ShadowSettings::isOn>("on");
    fields.Add<&ShadowSettings::growth>("growth", AtLeast(0));
    fields.Add<&ShadowSettings::offset>("offset");
    fields.Add<&ShadowSettings::angle>("angle");
    fields.Add<&ShadowSettings::colour>("colour");
    fields.Add<&ShadowSettings::softness>("softness");
}
