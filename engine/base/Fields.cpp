/*
 * Builds the lists that Describe fills, and reads and writes places, boxes and colours as JSON.
 * Put keeps one entry per key, and PutAll runs a base's finished list through it, so a field that
 * a record describes anew does not appear twice. Places and boxes share ReadNumbers; when a place,
 * box or colour is refused, the value stays as it was.
 */
#include "engine/base/Fields.hpp"

#include "engine/base/JsonReader.hpp"
#include "engine/base/JsonWriter.hpp"
#include "engine/base/Log.hpp"

// The old entry is replaced whole: rules, aliases and a getter set for the base's field do not
// carry over, only its place in the order.
Field& FieldLister::Put(std::string_view key, const ValueType& type, void* (*member)(void* record))
{
    auto place = std::find_if(list.begin(), list.end(), [&](const Field& field) { return field.key == key; });
    if (place == list.end())
        place = list.emplace(place);
    *place = Field{key, &type, member};
    return *place;
}

void FieldLister::PutAll(const FieldList& fields, std::ptrdiff_t baseOffset)
{
    for (const Field& field : fields)
    {
        Field& added = Put(field.key, *field.type, field.member);
        added = field;
        // This must follow the copy, which would overwrite the sum. A field with offset 8 in a
        // base that lies 16 bytes into the record gets 24.
        added.baseOffset += baseOffset;
    }
}

std::string RuleText(std::string_view rule, double limit)
{
    return Log::Format("{} {}", rule, limit);
}

namespace
{
// A short list of numbers, as places and boxes are written.
template <std::size_t Count>
std::optional<std::array<float, Count>> ReadNumbers(const JsonValue& json, JsonReader& reader)
{
    std::array<float, Count> numbers{};
    const auto items = json.GetItems();
    if (items.size() != Count || !reader.Read(numbers, json))
    {
        if (items.size() != Count)
            reader.Fail(json, "must be a list of " + std::to_string(Count) + " numbers");
        return std::nullopt;
    }
    // No land, screen or drawing is larger. Beyond, whoever fills such a place takes all memory.
    constexpr float Farthest = 10000;
    // NaN fails this comparison, so it is refused as well.
    if (std::ranges::all_of(numbers, [](float number) { return std::abs(number) <= Farthest; }))
        return numbers;
    reader.Fail(json, Log::Format("must lie within {} of 0", Farthest));
    return std::nullopt;
}
} // namespace

void CustomValue<Vector2>::Read(Vector2& value, const JsonValue& json, JsonReader& reader)
{
    if (const auto numbers = ReadNumbers<2>(json, reader))
        value = {(*numbers)[0], (*numbers)[1]};
}

void CustomValue<Vector2>::Write(const Vector2& value, JsonWriter& writer)
{
    writer.Write(std::array{value.x, value.y});
}

void CustomValue<Rect>::Read(Rect& value, const JsonValue& json, JsonReader& reader)
{
    // The limit holds for each number, not for the far edge: left 10000 and width 10000 reach
    // 20000.
    if (const auto numbers = ReadNumbers<4>(json, reader))
        value = Rect::FromSize({(*numbers)[0], (*numbers)[1]}, {(*numbers)[2], (*numbers)[3]});
}

void CustomValue<Rect>::Write(const Rect& value, JsonWriter& writer)
{
    writer.Write(std::array{value.min.x, value.min.y, value.GetWidth(), value.GetHeight()});
}

void CustomValue<Colour>::Read(Colour& value, const JsonValue& json, JsonReader& reader)
{
    if (const auto colour = ParseColour(json.GetText()))
        value = *colour;
    else
        reader.Fail(json, "must be a colour such as \"#A0522D\"");
}

void CustomValue<Colour>::Write(const Colour& value, JsonWriter& writer)
{
    writer.Text(ToText(value));
}
