#include "engine/ui/Layout.hpp"

#include "engine/base/JsonReader.hpp"
#include "engine/base/JsonWriter.hpp"

void CustomValue<Margins>::Read(Margins& margins, const JsonValue& json, JsonReader& reader)
{
    std::vector<float> sides;
    if (reader.Read(sides, json) && sides.size() == 4)
        margins = {sides[0], sides[1], sides[2], sides[3]};
    else
        reader.Fail(json, "must be four numbers: left, bottom, right, top");
}

void CustomValue<Margins>::Write(const Margins& margins, JsonWriter& writer)
{
    writer.Write(std::array{margins.left, margins.bottom, margins.right, margins.top});
}
