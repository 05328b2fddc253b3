#include "engine/render/SpriteName.hpp"

#include "engine/base/Json.hpp"
#include "engine/render/Sprites.hpp"

void CustomValue<SpriteName>::Read(SpriteName& value, const JsonValue& json, JsonReader& reader)
{
    if (!json.Is(JsonKind::Text))
        return reader.Fail(json, "must be the address of a sprite");
    value.name = json.GetText();
    const auto* const sprites = reader.GetContext().Find<const Sprites>();
    if (sprites && !value.name.empty() && !sprites->Has(value.name))
        reader.Fail(json, "there is no sprite \"" + value.name + "\"");
}

void CustomValue<SpriteName>::Write(const SpriteName& value, JsonWriter& writer)
{
    writer.Text(value.name);
}
