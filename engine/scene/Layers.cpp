#include "engine/scene/Layers.hpp"

#include "engine/base/JsonValue.hpp"

#include <algorithm>
#include <cmath>

Layers::Layers()
{
    _meetings.fill(~std::uint32_t{0});
}

std::optional<int> Layers::Find(std::string_view name) const
{
    const auto found = std::find(_names.begin(), _names.end(), name);
    return name.empty() || found == _names.end() ? std::nullopt
                                                 : std::optional(static_cast<int>(found - _names.begin()));
}

Layers Layers::Read(std::string_view text, Problems& problems)
{
    Layers layers;
    const auto document = JsonDocument::Parse(text, problems);
    if (!document)
        return layers;
    const auto fail = [&](const JsonValue& json, std::string why) {
        const JsonDocument::Place place = document->Locate(json);
        problems.Add(true, place.line, place.path, std::move(why));
    };

    layers._meetings.fill(0);
    for (const auto& [name, number] : document->GetRoot().Find("numbers").GetMembers())
    {
        const double layer = number.GetNumber(-1);
        if (layer >= 0 && layer < Count && layer == std::floor(layer))
            layers._names[static_cast<std::size_t>(layer)] = name;
        else
            fail(number, "must be a whole number from 0 to 31");
    }
    for (const auto& [name, others] : document->GetRoot().Find("meetings").GetMembers())
    {
        const auto one = layers.Find(name);
        for (const JsonValue& each : others.GetItems())
        {
            const auto other = layers.Find(each.GetText());
            if (!one || !other)
            {
                fail(each, "is not the name of a layer, or stands under none");
                continue;
            }
            layers._meetings[static_cast<std::size_t>(*one)] |= std::uint32_t{1} << *other;
            layers._meetings[static_cast<std::size_t>(*other)] |= std::uint32_t{1} << *one;
        }
    }
    return layers;
}
