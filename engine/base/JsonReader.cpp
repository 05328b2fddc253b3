#include "engine/base/JsonReader.hpp"

#include "engine/base/JsonElement.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Text.hpp"

#include <cmath>
#include <cstring>
#include <functional>
#include <numeric>
#include <utility>

namespace
{
std::string_view KindName(element_type type)
{
    switch (type)
    {
    case element_type::ARRAY:
        return "a list";
    case element_type::OBJECT:
        return "an object";
    case element_type::STRING:
        return "a text";
    case element_type::BOOL:
        return "true or false";
    case element_type::NULL_VALUE:
        return "null";
    default:
        return "a number";
    }
}

// Whole numbers may be written as 3.0.
std::optional<std::int64_t> ToInteger(const element& json)
{
    if (const auto number = json.get_int64(); !number.error())
        return number.value_unsafe();
    constexpr double Limit = 9223372036854775808.0;
    if (double number = 0; !json.get_double().get(number) && std::trunc(number) == number)
        if (number >= -Limit && number < Limit)
            return static_cast<std::int64_t>(number);
    return std::nullopt;
}

bool Fits(std::int64_t number, const IntegerType& type)
{
    const int bits = type.size * 8;
    if (type.isSigned)
        return bits == 64 || (number >= -(std::int64_t(1) << (bits - 1)) && number < std::int64_t(1) << (bits - 1));
    return number >= 0 && (bits == 64 || number < std::int64_t(1) << bits);
}

// Ids may be those of a newer game. Choices, which are numbered from 0, are what the code counts on.
bool IsChoosable(const EnumType& type, std::int64_t number)
{
    const auto members = type.names ? type.names().GetMembers() : std::span<const EnumMember<std::int64_t>>();
    const std::int64_t count = std::ssize(members);
    return count == 0 || members.back().value + 1 != count || (number >= 0 && number < count);
}

// How many letters have to be changed, added or taken away to make one of the other.
std::size_t CountSlips(std::string_view from, std::string_view to)
{
    if (from.size() > 2 * to.size()) // it may be endless
        return from.size();
    std::vector<std::size_t> slips(to.size() + 1);
    std::iota(slips.begin(), slips.end(), std::size_t(0));
    for (std::size_t i = 0; i < from.size(); ++i)
    {
        std::size_t before = std::exchange(slips[0], i + 1);
        for (std::size_t j = 0; j < to.size(); ++j)
        {
            const std::size_t replaced = before + (Text::ToLower(from[i]) != Text::ToLower(to[j]));
            before = slips[j + 1];
            slips[j + 1] = std::min({replaced, before + 1, slips[j] + 1});
        }
    }
    return slips.back();
}

// The end of a complaint: which of the names was probably meant, or nothing.
template <class Members, class Name>
std::string Guess(std::string_view written, const Members& members, Name name)
{
    std::size_t fewest = (written.size() + 1) / 3 + 1;
    std::string_view meant;
    for (const auto& member : members)
        if (const std::size_t slips = CountSlips(written, std::invoke(name, member)); slips < fewest)
        {
            fewest = slips;
            meant = std::invoke(name, member);
        }
    return meant.empty() ? "" : Log::Format("; is it \"{}\"?", meant);
}
std::string GuessId(std::string_view written, const EnumType& type)
{
    return type.names ? Guess(written, type.names().GetMembers(), &EnumMember<std::int64_t>::name) : "";
}

// In bytes; 0 for what is no number.
std::size_t NumberSize(const ValueType& type)
{
    if (type.kind == ValueKind::Integer || type.kind == ValueKind::Enum)
        return type.As<IntegerType>().size;
    return type.kind == ValueKind::Float ? type.As<FloatType>().size : 0;
}

// The field after the last one, mostly: files are written in the order of the list.
const Field* MatchField(const FieldList& fields, std::size_t& next, std::string_view key)
{
    const Field* const found = next < fields.size() && fields[next].key == key ? &fields[next] : FindField(fields, key);
    if (found)
        next = static_cast<std::size_t>(found - fields.data()) + 1;
    return found;
}
} // namespace

// One pass over a value, with the parser's types.
struct JsonReader::Walk
{
    JsonReader& reader;

    void Fail(const element& json, std::string text) { reader.Fail(ToValue(json), std::move(text)); }
    void FailKind(const element& json, std::string_view wanted)
    {
        Fail(json, Log::Format("must be {}, not {}", wanted, KindName(json.type())));
    }

    void ReadInteger(const IntegerType& type, void* value, const element& json)
    {
        const auto number = ToInteger(json);
        std::uint64_t large = 0;
        if (number && Fits(*number, type))
            StoreInteger(value, type.size, *number);
        else if (!type.isSigned && type.size == sizeof(large) && !json.get_uint64().get(large))
            StoreInteger(value, type.size, static_cast<std::int64_t>(large));
        else if (json.is_number())
            Fail(json, "must be a whole number that fits its place");
        else
            FailKind(json, "a number");
    }

    void ReadFloat(const FloatType& type, void* value, const element& json)
    {
        double number = 0;
        if (json.get_double().get(number))
            FailKind(json, "a number");
        else if (type.size == sizeof(float))
            *static_cast<float*>(value) = static_cast<float>(number);
        else
            *static_cast<double*>(value) = number;
    }

    void ReadEnum(const EnumType& type, void* value, const element& json)
    {
        if (std::string_view name; !json.get_string().get(name))
        {
            auto number = type.names ? type.names().Find(name) : std::nullopt;
            if (!number)
                number = Text::ToInteger(name);
            if (number && IsChoosable(type, *number))
                StoreInteger(value, type.size, *number);
            else
                Fail(json, Log::Format("there is no \"{}\" to choose here{}", name, GuessId(name, type)));
        }
        else if (const auto number = ToInteger(json); number && !IsChoosable(type, *number))
            Fail(json, Log::Format("there is no {} to choose here", *number));
        else
            ReadInteger(type, value, json);
    }

    void ReadList(const ListType& type, void* value, const element& json)
    {
        simdjson::dom::array items;
        if (json.get_array().get(items))
            return FailKind(json, "a list");
        std::size_t count = items.size();
        if (count >= 0xFFFFFF) // the parser counts no further
            count = static_cast<std::size_t>(std::distance(items.begin(), items.end()));
        type.reset(value, count);
        if (type.count(value) < count)
        {
            count = type.count(value);
            Fail(json, Log::Format("must have at most {} entries", count));
        }
        auto* target = static_cast<std::byte*>(type.first(value));
        for (const element item : items)
        {
            if (count-- == 0)
                break;
            Read(*type.element, target, item);
            target += type.elementSize;
        }
    }

    void ReadMap(const MapType& type, void* value, const element& json)
    {
        simdjson::dom::object members;
        if (json.get_object().get(members))
            return FailKind(json, "an object");
        type.clear(value);
        for (const auto member : members)
        {
            const auto key = ParseKey(type, member.key);
            if (key && (type.key->kind != ValueKind::Enum || IsChoosable(type.key->As<EnumType>(), key->number)))
                Read(*type.value, type.add(value, *key), member.value);
            else
                Fail(member.value,
                     Log::Format("there is no \"{}\" to be a key here{}", member.key,
                                 type.key->kind == ValueKind::Enum ? GuessId(member.key, type.key->As<EnumType>())
                                                                   : ""));
        }
    }

    void ReadPolymorphic(const PolymorphicType& type, void* value, const element& json)
    {
        std::string_view name;
        if (!json.is_object())
            return FailKind(json, "an object");
        if (json.at_key("type").get_string().get(name))
            return Fail(json, "needs a \"type\"");
        const ClassRegistry* const classes = reader._context.classes;
        const DescribedClass* const described = classes ? classes->Find(*type.base, name) : nullptr;
        if (!described)
            return Fail(json, Log::Format("there is no class \"{}\" to be put here", name));
        type.set(value, described->make());
        ReadRecord(described->record->As<RecordType>().fields(), type.get(value), json, "type");
    }

    void ReadRecord(const FieldList& fields, void* record, const element& json, std::string_view known = {})
    {
        GivenFields given;
        ReadFields(fields, record, json, given, known);
        if (json.is_object())
            reader.CheckLeftOut(fields, record, ToValue(json), given);
    }

    void ReadFields(const FieldList& fields, void* record, const element& json, GivenFields& given,
                    std::string_view known = {})
    {
        simdjson::dom::object members;
        if (json.get_object().get(members))
            return FailKind(json, "an object");
        std::size_t next = 0;
        for (const auto member : members)
        {
            const Field* const field = MatchField(fields, next, member.key);
            if (!field)
            {
                if (member.key != known && IsNews(fields, member.key))
                    reader.Warn(ToValue(member.value),
                                "nothing here is called that" + Guess(member.key, fields, &Field::key));
            }
            else if (!field->IsComputed() && (field->key == member.key || members[field->key].error()))
            {
                ReadField(*field, field->In(record), member.value);
                given.set(static_cast<std::size_t>(field - fields.data()));
            }
        }
    }

    // A column too many in a table is told of once, not for each row.
    bool IsNews(const FieldList& fields, std::string_view key)
    {
        const std::pair unknown(&fields, key);
        if (std::find(reader._unknown.begin(), reader._unknown.end(), unknown) != reader._unknown.end())
            return false;
        reader._unknown.push_back(unknown);
        return true;
    }

    void ReadField(const Field& field, void* value, const element& json)
    {
        if (field.rules.empty())
            return Read(*field.type, value, json);
        const std::size_t errors = reader._errors;
        const std::size_t size = NumberSize(*field.type);
        std::int64_t before = 0;
        std::memcpy(&before, value, size);
        Read(*field.type, value, json);
        for (const auto& rule : field.rules)
            if (reader._errors == errors)
                if (std::string fault = rule(value); !fault.empty())
                {
                    std::memcpy(value, &before, size);
                    Fail(json, std::move(fault));
                }
    }

    void ReadOptional(const OptionalType& type, void* value, const element& json)
    {
        const std::size_t errors = reader._errors;
        if (void* const there = type.get(value))
            return Read(*type.element, there, json);
        Read(*type.element, type.fill(value), json);
        if (reader._errors != errors)
            type.clear(value);
    }

    void Read(const ValueType& type, void* value, const element& json)
    {
        if (json.is_null())
        {
            if (type.kind == ValueKind::Optional)
                type.As<OptionalType>().clear(value);
            else if (type.kind == ValueKind::Polymorphic)
                type.As<PolymorphicType>().set(value, nullptr);
            return;
        }
        switch (type.kind)
        {
        case ValueKind::Bool:
            if (json.get_bool().get(*static_cast<bool*>(value)))
                FailKind(json, "true or false");
            break;
        case ValueKind::Integer:
            return ReadInteger(type.As<IntegerType>(), value, json);
        case ValueKind::Float:
            return ReadFloat(type.As<FloatType>(), value, json);
        case ValueKind::Text:
            if (std::string_view text; !json.get_string().get(text))
                static_cast<std::string*>(value)->assign(text);
            else
                FailKind(json, "a text");
            break;
        case ValueKind::Enum:
            return ReadEnum(type.As<EnumType>(), value, json);
        case ValueKind::List:
            return ReadList(type.As<ListType>(), value, json);
        case ValueKind::Map:
            return ReadMap(type.As<MapType>(), value, json);
        case ValueKind::Optional:
            return ReadOptional(type.As<OptionalType>(), value, json);
        case ValueKind::Polymorphic:
            return ReadPolymorphic(type.As<PolymorphicType>(), value, json);
        case ValueKind::Record:
            return ReadRecord(type.As<RecordType>().fields(), value, json);
        case ValueKind::Custom:
            return type.As<CustomType>().read(value, ToValue(json), reader);
        }
    }
};

JsonReader::JsonReader(const JsonDocument& document, Problems& problems, const FieldContext& context)
    : _document(document), _problems(problems), _context(context)
{}

bool JsonReader::Read(const ValueType& type, void* value, const JsonValue& json)
{
    const std::size_t errors = _errors;
    Walk{*this}.Read(type, value, ToElement(json));
    return _errors == errors;
}

bool JsonReader::ReadLayer(const FieldList& fields, void* record, const JsonValue& json, GivenFields& given)
{
    const std::size_t errors = _errors;
    Walk{*this}.ReadFields(fields, record, ToElement(json), given);
    return _errors == errors;
}

void JsonReader::CheckLeftOut(const FieldList& fields, const void* record, const JsonValue& json,
                              const GivenFields& given)
{
    for (std::size_t i = 0; i < fields.size(); ++i)
        if (!fields[i].rules.empty() && !given[i])
            for (const auto& rule : fields[i].rules)
                if (std::string fault = rule(fields[i].In(record)); !fault.empty())
                    FailMissing(json, fields[i].key, std::move(fault));
}

void JsonReader::Fail(const JsonValue& json, std::string text)
{
    FailMissing(json, {}, std::move(text));
}

void JsonReader::FailMissing(const JsonValue& json, std::string_view key, std::string text)
{
    ++_errors;
    Tell(true, json, key, std::move(text));
}

void JsonReader::Warn(const JsonValue& json, std::string text)
{
    Tell(false, json, {}, std::move(text));
}

// Finding a place reads the whole text again, so a file that is wrong throughout is told of by its first faults.
void JsonReader::Tell(bool isError, const JsonValue& json, std::string_view key, std::string text)
{
    constexpr std::size_t Most = 50;
    if (++_told > Most)
        return;
    auto place = _document.Locate(json);
    if (!key.empty())
        place.path += (place.path.empty() ? "" : ".") + std::string(key);
    _problems.Add(isError, place.line, std::move(place.path), std::move(text));
    if (_told == Most)
        _problems.Add(false, 0, "", "there may be more faults");
}
