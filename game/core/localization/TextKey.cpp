#include "game/core/localization/TextKey.hpp"

#include "engine/base/JsonReader.hpp"
#include "engine/base/JsonWriter.hpp"

void CustomValue<TextKey>::Read(TextKey& value, const JsonValue& json, JsonReader& reader)
{
    if (!reader.Read(value.key, json))
        return;
    const auto* const known = reader.GetContext().Find<const KnownTextKeys>();
    if (known && !value.key.empty() && !known->keys.contains(value.key))
        reader.Fail(json, "there is no text \"" + value.key + "\"");
}

void CustomValue<TextKey>::Write(const TextKey& value, JsonWriter& writer)
{
    writer.Text(value.key);
}
