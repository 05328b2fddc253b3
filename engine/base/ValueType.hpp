// What a C++ type is to tables, saves, templates, checks and the debug view: a description that can be walked without
// templates. `TypeOf<T>()` (Fields.hpp) gives it. Here and in what walks it, a value is a bare pointer beside its type.
#pragma once

#include "engine/base/EnumNames.hpp"
#include "engine/base/FunctionRef.hpp"

#include <functional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

class FieldContext;
class JsonReader;
class JsonValue;
class JsonWriter;

enum class ValueKind : std::uint8_t
{
    Bool,
    Integer,
    Float,
    Text,
    Enum,
    List,
    Map,
    Optional,
    Polymorphic,
    Record,
    Custom
};

struct ValueType
{
    ValueKind kind;
    const std::type_info* type;

    template <class Kind>
    const Kind& As() const
    {
        return static_cast<const Kind&>(*this);
    }
};

struct IntegerType : ValueType
{
    std::uint8_t size; // in bytes
    bool isSigned;
};

struct FloatType : ValueType
{
    std::uint8_t size;
};

struct EnumType : IntegerType
{
    const EnumTable& (*names)(); // null if it has none
};

// Vectors and arrays.
struct ListType : ValueType
{
    const ValueType* element;
    std::size_t elementSize;
    std::size_t (*count)(const void* list);
    void* (*first)(const void* list);
    // Makes all elements new. An array keeps its size.
    void (*reset)(void* list, std::size_t count);
};

struct MapKey
{
    std::string_view text;   // where keys are texts
    std::int64_t number = 0; // where they are enums or integers
};

struct MapType : ValueType
{
    const ValueType* key;
    const ValueType* value;
    std::size_t (*count)(const void* map);
    void (*clear)(void* map);
    void* (*add)(void* map, const MapKey& key); // finds it if it is there
    void* (*find)(const void* map, const MapKey& key);
    void (*visit)(const void* map, FunctionRef<void(const MapKey& key, void* value)> visitor);
};

// std::optional, and smart pointers to a class that has no other classes below it.
struct OptionalType : ValueType
{
    const ValueType* element;
    void* (*get)(const void* optional); // null if empty
    void* (*fill)(void* optional);      // with a new value
    void (*clear)(void* optional);
};

// A unique pointer to a base class. Which classes it may hold says the ClassRegistry of the context.
struct PolymorphicType : ValueType
{
    const std::type_info* base;
    void* (*get)(const void* pointer); // the whole object, or null
    const std::type_info& (*classOf)(const void* pointer);
    void (*set)(void* pointer, void* base);
};

struct Field
{
    std::string_view key;
    const ValueType* type;
    void* (*member)(void* record);
    std::ptrdiff_t baseOffset = 0; // from the record to the base that describes the field
    std::vector<std::string_view> aliases{};
    // Each says what is wrong with a value, or nothing.
    std::vector<std::function<std::string(const void* value)>> rules{};
    // For what is written but not read: hands the value, made for the call.
    std::function<void(const void* record, FunctionRef<void(const void* value)>)> compute{};
    bool isOptional = false;

    bool IsComputed() const { return compute != nullptr; }
    void* In(void* record) const { return member(static_cast<std::byte*>(record) + baseOffset); }
    const void* In(const void* record) const { return In(const_cast<void*>(record)); }
    const void* Base(const void* record) const { return static_cast<const std::byte*>(record) + baseOffset; }

    // Another spelling of the key, which is read but not written.
    Field& Alias(std::string_view old)
    {
        aliases.push_back(old);
        return *this;
    }
    // What refers to an object or component has to be set. This one may be left out: whoever uses it asks first.
    Field& Optional()
    {
        isOptional = true;
        return *this;
    }
};

using FieldList = std::vector<Field>;

struct RecordType : ValueType
{
    const FieldList& (*fields)();
};

// A type that reads and writes itself: see CustomValue in Fields.hpp.
struct CustomType : ValueType
{
    void (*read)(void* value, const JsonValue& json, JsonReader& reader);
    void (*write)(const void* value, JsonWriter& writer);
    void (*copy)(void* to, const void* from, const FieldContext& context);
    bool (*equals)(const void* a, const void* b);
    // For what refers to something: whether it leads there. Null for all else.
    bool (*isSet)(const void* value, const FieldContext& context);
};

// The field of that key; else the one with that alias; else ignoring the case of letters. Null if there is none.
const Field* FindField(const FieldList& fields, std::string_view key);

// Copies what is described, all the way down. Custom values find in the context what they need, such as the copy that
// inner references are to aim at.
void CopyValue(const ValueType& type, void* to, const void* from, const FieldContext& context);
void CopyFields(const FieldList& fields, void* to, const void* from, const FieldContext& context);

bool AreEqual(const ValueType& type, const void* a, const void* b, const FieldContext& context);

// The direct parts of a value, each with the key or number it has there.
using PartVisitor = FunctionRef<void(std::string_view key, const ValueType& type, void* value)>;
void VisitParts(const ValueType& type, void* value, const FieldContext& context, PartVisitor visitor);

// Each reference in a record, however deep, that has to be set and leads nowhere: "paints[2].graphic".
void VisitUnset(const FieldList& fields, void* record, const FieldContext& context,
                FunctionRef<void(const std::string& path)> visitor);

// Numbers and enums of any size.
std::int64_t LoadInteger(const void* value, std::size_t size, bool isSigned);
void StoreInteger(void* value, std::size_t size, std::int64_t number);

// The text that stands for a map's key in files, and back; nothing if the text is none.
std::string KeyText(const MapType& map, const MapKey& key);
std::string_view KeyName(const MapType& map, const MapKey& key); // empty for one that is a number only
std::optional<MapKey> ParseKey(const MapType& map, std::string_view text);
