#include "engine/base/FieldContext.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Text.hpp"

#include <algorithm>
#include <cstring>

namespace
{
// The value may be an enum or another integer of that size, so its bytes are what is read.
template <class Number>
Number Load(const void* value)
{
    Number number;
    std::memcpy(&number, value, sizeof(number));
    return number;
}

template <class Match>
const Field* FindIf(const FieldList& fields, Match match)
{
    const auto found = std::find_if(fields.begin(), fields.end(), match);
    return found == fields.end() ? nullptr : &*found;
}

const DescribedClass* ClassOf(const PolymorphicType& pointer, const void* value, const FieldContext& context)
{
    const std::type_info& type = pointer.classOf(value);
    const DescribedClass* found = context.classes ? context.classes->Find(*pointer.base, type) : nullptr;
    if (!found)
        Log::Error("The class {} is not in the registry of the one who copies or compares it.", type.name());
    return found;
}

const FieldList& FieldsOf(const DescribedClass& described)
{
    return described.record->As<RecordType>().fields();
}

void CopyList(const ListType& list, void* to, const void* from, const FieldContext& context)
{
    const std::size_t count = list.count(from);
    list.reset(to, count);
    auto* target = static_cast<std::byte*>(list.first(to));
    const auto* source = static_cast<const std::byte*>(list.first(from));
    for (std::size_t i = 0; i < count; ++i, target += list.elementSize, source += list.elementSize)
        CopyValue(*list.element, target, source, context);
}

void CopyPolymorphic(const PolymorphicType& pointer, void* to, const void* from, const FieldContext& context)
{
    const void* const source = pointer.get(from);
    const DescribedClass* const described = source ? ClassOf(pointer, from, context) : nullptr;
    pointer.set(to, described ? described->make() : nullptr);
    if (described)
        CopyFields(FieldsOf(*described), pointer.get(to), source, context);
}

bool AreFieldsEqual(const FieldList& fields, const void* a, const void* b, const FieldContext& context)
{
    return std::all_of(fields.begin(), fields.end(), [&](const Field& field) {
        return field.IsComputed() || AreEqual(*field.type, field.In(a), field.In(b), context);
    });
}

bool AreListsEqual(const ListType& list, const void* a, const void* b, const FieldContext& context)
{
    const std::size_t count = list.count(a);
    const auto* first = static_cast<const std::byte*>(list.first(a));
    const auto* second = static_cast<const std::byte*>(list.first(b));
    if (list.count(b) != count)
        return false;
    for (std::size_t i = 0; i < count; ++i, first += list.elementSize, second += list.elementSize)
        if (!AreEqual(*list.element, first, second, context))
            return false;
    return true;
}

bool AreMapsEqual(const MapType& map, const void* a, const void* b, const FieldContext& context)
{
    bool areEqual = map.count(a) == map.count(b);
    map.visit(a, [&](const MapKey& key, const void* value) {
        const void* const other = areEqual ? map.find(b, key) : nullptr;
        areEqual = other && AreEqual(*map.value, value, other, context);
    });
    return areEqual;
}

bool AreObjectsEqual(const PolymorphicType& pointer, const void* a, const void* b, const FieldContext& context)
{
    const void* const first = pointer.get(a);
    const void* const second = pointer.get(b);
    if (!first || !second || pointer.classOf(a) != pointer.classOf(b))
        return first == second;
    const DescribedClass* const described = ClassOf(pointer, a, context);
    return described && AreFieldsEqual(FieldsOf(*described), first, second, context);
}
} // namespace

const Field* FindField(const FieldList& fields, std::string_view key)
{
    if (const Field* exact = FindIf(fields, [&](const Field& field) { return field.key == key; }))
        return exact;
    if (const Field* aliased = FindIf(fields, [&](const Field& field) {
            return std::find(field.aliases.begin(), field.aliases.end(), key) != field.aliases.end();
        }))
        return aliased;
    return FindIf(fields, [&](const Field& field) { return Text::EqualsIgnoringCase(field.key, key); });
}

void CopyFields(const FieldList& fields, void* to, const void* from, const FieldContext& context)
{
    for (const Field& field : fields)
        if (!field.IsComputed())
            CopyValue(*field.type, field.In(to), field.In(from), context);
}

void CopyValue(const ValueType& type, void* to, const void* from, const FieldContext& context)
{
    switch (type.kind)
    {
    case ValueKind::Bool:
        *static_cast<bool*>(to) = *static_cast<const bool*>(from);
        break;
    case ValueKind::Integer:
    case ValueKind::Enum:
        std::memcpy(to, from, type.As<IntegerType>().size);
        break;
    case ValueKind::Float:
        std::memcpy(to, from, type.As<FloatType>().size);
        break;
    case ValueKind::Text:
        *static_cast<std::string*>(to) = *static_cast<const std::string*>(from);
        break;
    case ValueKind::List:
        CopyList(type.As<ListType>(), to, from, context);
        break;
    case ValueKind::Map:
    {
        const auto& map = type.As<MapType>();
        map.clear(to);
        map.visit(from, [&](const MapKey& key, const void* value) {
            CopyValue(*map.value, map.add(to, key), value, context);
        });
        break;
    }
    case ValueKind::Optional:
    {
        const auto& optional = type.As<OptionalType>();
        if (const void* element = optional.get(from))
            CopyValue(*optional.element, optional.fill(to), element, context);
        else
            optional.clear(to);
        break;
    }
    case ValueKind::Polymorphic:
        CopyPolymorphic(type.As<PolymorphicType>(), to, from, context);
        break;
    case ValueKind::Record:
        CopyFields(type.As<RecordType>().fields(), to, from, context);
        break;
    case ValueKind::Custom:
        type.As<CustomType>().copy(to, from, context);
        break;
    }
}

bool AreEqual(const ValueType& type, const void* a, const void* b, const FieldContext& context)
{
    switch (type.kind)
    {
    case ValueKind::Bool:
        return *static_cast<const bool*>(a) == *static_cast<const bool*>(b);
    case ValueKind::Integer:
    case ValueKind::Enum:
        return std::memcmp(a, b, type.As<IntegerType>().size) == 0;
    case ValueKind::Float:
        return type.As<FloatType>().size == sizeof(float)
                   ? *static_cast<const float*>(a) == *static_cast<const float*>(b)
                   : *static_cast<const double*>(a) == *static_cast<const double*>(b);
    case ValueKind::Text:
        return *static_cast<const std::string*>(a) == *static_cast<const std::string*>(b);
    case ValueKind::List:
        return AreListsEqual(type.As<ListType>(), a, b, context);
    case ValueKind::Map:
        return AreMapsEqual(type.As<MapType>(), a, b, context);
    case ValueKind::Optional:
    {
        const auto& optional = type.As<OptionalType>();
        const void* const first = optional.get(a);
        const void* const second = optional.get(b);
        return first && second ? AreEqual(*optional.element, first, second, context) : first == second;
    }
    case ValueKind::Polymorphic:
        return AreObjectsEqual(type.As<PolymorphicType>(), a, b, context);
    case ValueKind::Record:
        return AreFieldsEqual(type.As<RecordType>().fields(), a, b, context);
    case ValueKind::Custom:
        return type.As<CustomType>().equals(a, b);
    }
    return false;
}

namespace
{
// Of a record, or of the object in a pointer.
void VisitFields(const ValueType& type, void* value, const FieldContext& context,
                 FunctionRef<void(const Field& field, void* value)> visitor)
{
    const auto visit = [&](const FieldList& fields, void* record) {
        for (const Field& field : fields)
            if (!field.IsComputed())
                visitor(field, field.In(record));
    };
    if (type.kind == ValueKind::Record)
        visit(type.As<RecordType>().fields(), value);
    else if (void* const object = type.As<PolymorphicType>().get(value))
        if (const DescribedClass* const described = ClassOf(type.As<PolymorphicType>(), value, context))
            visit(FieldsOf(*described), object);
}
} // namespace

void VisitParts(const ValueType& type, void* value, const FieldContext& context, PartVisitor visitor)
{
    if (type.kind == ValueKind::List)
    {
        const auto& list = type.As<ListType>();
        auto* element = static_cast<std::byte*>(list.first(value));
        const std::size_t count = list.count(value);
        for (std::size_t i = 0; i < count; ++i, element += list.elementSize)
            visitor(std::to_string(i), *list.element, element);
    }
    else if (type.kind == ValueKind::Map)
    {
        const auto& map = type.As<MapType>();
        map.visit(value, [&](const MapKey& key, void* entry) { visitor(KeyText(map, key), *map.value, entry); });
    }
    else if (type.kind == ValueKind::Optional)
    {
        if (void* const element = type.As<OptionalType>().get(value))
            visitor({}, *type.As<OptionalType>().element, element);
    }
    else if (type.kind == ValueKind::Record || type.kind == ValueKind::Polymorphic)
        VisitFields(type, value, context,
                    [&](const Field& field, void* part) { visitor(field.key, *field.type, part); });
}

namespace
{
bool MayHoldReferences(const ValueType& type)
{
    return type.kind == ValueKind::Custom ? type.As<CustomType>().isSet != nullptr : type.kind >= ValueKind::List;
}

void VisitUnsetIn(const ValueType& type, bool isOptional, void* value, const std::string& path,
                  const FieldContext& context, FunctionRef<void(const std::string& path)> visitor)
{
    if (type.kind == ValueKind::Custom)
    {
        if (!isOptional && !type.As<CustomType>().isSet(value, context))
            visitor(path);
    }
    else if (type.kind == ValueKind::Record || type.kind == ValueKind::Polymorphic)
        VisitFields(type, value, context, [&](const Field& field, void* part) {
            if (MayHoldReferences(*field.type))
                VisitUnsetIn(*field.type, field.isOptional, part, path + "." + std::string(field.key), context,
                             visitor);
        });
    else if (type.kind != ValueKind::List || MayHoldReferences(*type.As<ListType>().element))
        VisitParts(type, value, context, [&](std::string_view key, const ValueType& part, void* partValue) {
            if (MayHoldReferences(part))
                VisitUnsetIn(part, isOptional, partValue, key.empty() ? path : path + "[" + std::string(key) + "]",
                             context, visitor);
        });
}
} // namespace

void VisitUnset(const FieldList& fields, void* record, const FieldContext& context,
                FunctionRef<void(const std::string& path)> visitor)
{
    for (const Field& field : fields)
        if (!field.IsComputed() && MayHoldReferences(*field.type))
            VisitUnsetIn(*field.type, field.isOptional, field.In(record), std::string(field.key), context, visitor);
}

std::int64_t LoadInteger(const void* value, std::size_t size, bool isSigned)
{
    switch (size)
    {
    case 1:
        return isSigned ? Load<std::int8_t>(value) : Load<std::uint8_t>(value);
    case 2:
        return isSigned ? Load<std::int16_t>(value) : Load<std::uint16_t>(value);
    case 4:
        return isSigned ? Load<std::int32_t>(value) : std::int64_t(Load<std::uint32_t>(value));
    default:
        return Load<std::int64_t>(value);
    }
}

void StoreInteger(void* value, std::size_t size, std::int64_t number)
{
    std::memcpy(value, &number, size); // every machine of ours has the low byte first
}

std::string_view KeyName(const MapType& map, const MapKey& key)
{
    if (map.key->kind == ValueKind::Text)
        return key.text;
    const auto names = map.key->kind == ValueKind::Enum ? map.key->As<EnumType>().names : nullptr;
    return names ? names().NameOf(key.number) : std::string_view();
}

std::string KeyText(const MapType& map, const MapKey& key)
{
    const std::string_view name = KeyName(map, key);
    return name.empty() && map.key->kind != ValueKind::Text ? std::to_string(key.number) : std::string(name);
}

std::optional<MapKey> ParseKey(const MapType& map, std::string_view text)
{
    if (map.key->kind == ValueKind::Text)
        return MapKey{text, 0};
    std::optional<std::int64_t> number;
    if (map.key->kind == ValueKind::Enum && map.key->As<EnumType>().names)
        number = map.key->As<EnumType>().names().Find(text);
    if (!number)
        number = Text::ToInteger(text);
    return number ? std::optional(MapKey{{}, *number}) : std::nullopt;
}
