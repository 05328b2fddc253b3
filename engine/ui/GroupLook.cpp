#include "engine/ui/GroupLook.hpp"

#include "engine/base/Fields.hpp"

namespace
{
const GroupLook::Wash& Stronger(const GroupLook::Wash& a, const GroupLook::Wash& b)
{
    return a.power >= b.power ? a : b;
}

Colour ToColour(ByteColour c)
{
    return {c.r / 255.0f, c.g / 255.0f, c.b / 255.0f, c.a / 255.0f};
}
} // namespace

void GroupLook::Wash::Describe(Fields<Wash>& fields)
{
    fields.Add<&Wash::power>("power", AtLeast(0), AtMost(1));
    fields.Add<&Wash::colour>("colour");
}

GroupLook GroupLook::Within(const GroupLook& outer) const
{
    return {alpha * outer.alpha, Stronger(grey, outer.grey), Stronger(tint, outer.tint)};
}

void GroupLook::ChangeColours(std::span<Vertex> vertices) const
{
    const Colour shade = Mix(Colour(), grey.colour, grey.power);
    for (Vertex& vertex : vertices)
    {
        // The vertex's own colour turns grey here, that of its picture when it is drawn.
        Colour own = ToColour(vertex.colour), added = ToColour(vertex.effect);
        const float light = own.r * 0.299f + own.g * 0.587f + own.b * 0.114f;
        own = Mix(own, {light, light, light, own.a}, grey.power) * shade;
        added.a = std::max(added.a, grey.power);

        const float left = 1 - tint.power;
        own = own * Colour{left, left, left, 1};
        added = {Mix(added.r, tint.colour.r, tint.power), Mix(added.g, tint.colour.g, tint.power),
                 Mix(added.b, tint.colour.b, tint.power), added.a};
        vertex.colour = own;
        vertex.effect = added;
    }
}
