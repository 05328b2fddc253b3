// The fields of a record, listed once, in its .cpp:
//
//     struct CurrencyAmount
//     {
//         Currency currency = Currency::None;
//         std::int64_t amount = 0;
//         bool IsValid() const;
//         static void Describe(Fields<CurrencyAmount>& fields);
//     };
//
//     void CurrencyAmount::Describe(Fields<CurrencyAmount>& fields)
//     {
//         fields.Include<Amount>();                                            // a base's fields, first
//         fields.Add<&CurrencyAmount::currency>("Currency").Alias("Kind");     // an old spelling, still read
//         fields.Add<&CurrencyAmount::amount>("Amount", AtLeast(0));           // refused when read if it is less
//         fields.AddComputed("IsValid", &CurrencyAmount::IsValid);             // written to saves, never read
//     }
//
// Tables, saves, settings, templates, copies, checks and the debug view all walk that list. A field may be a bool, a
// number, a text, an enum, a vector, array, optional, shared_ptr or map of such, a record, a unique_ptr to a base class
// (FieldContext.hpp), or a type with a CustomValue.
#pragma once

#include "engine/base/CustomValue.hpp"
#include "engine/base/FieldContext.hpp"
#include "engine/base/Geometry.hpp"
#include "engine/base/OrderedMap.hpp"
#include "engine/base/ValueType.hpp"

#include <array>
#include <map>
#include <memory>
#include <optional>

template <class Record>
class Fields;

// A Describe that is merely inherited does not count: it takes the Fields of the base, and
// Fields<T> is no kind of that.
template <class T>
concept Described = requires(Fields<T>& fields) { T::Describe(fields); };

// What lists have in common. Compiled once, since hundreds of records are described.
class FieldLister
{
public:
    FieldList list;

protected:
    // A key that is there already, from a base, is described anew in its place.
    Field& Put(std::string_view key, const ValueType& type, void* (*member)(void* record));
    void PutAll(const FieldList& fields, std::ptrdiff_t baseOffset);
};

// Turns typed members into entries that work on void pointers, so that code walking a list needs
// no templates. Each entry keeps the type's description and a function that finds the member
// within a record.
template <class Record>
class Fields : public FieldLister
{
public:
    template <auto Member, class... Rules>
    Field& Add(std::string_view key, Rules... rules);

    // Written to saved records only. The getter is a method or a function of the record.
    template <class Getter>
    void AddComputed(std::string_view key, Getter getter);

    // Call it before adding the record's own fields. The later description of a key wins, so a
    // base included last would replace what the record said about a key they share.
    template <class Base>
    void Include();

    // The fields of T and of those bases (farthest last) that describe themselves, without their calling Include.
    template <class... Bases>
    static FieldList Collect();
};

// Rules for Add. Any function from a value to a text will do: what is wrong, or nothing.
std::string RuleText(std::string_view rule, double limit);

// Of a number, or of each in a list.
template <class Value, class Test>
bool HoldsForAll(const Value& value, Test test)
{
    // An empty list passes. Numbers are compared as double, so integers beyond 2^53 may be rounded
    // before the test.
    if constexpr (requires { value.begin(); })
        return std::all_of(value.begin(), value.end(), test);
    else
        return test(static_cast<double>(value));
}
// The limit itself is allowed, and NaN is refused, since it fails every such comparison. A list is
// refused for a single bad number: AtLeast(0) rejects {3, -1}.
inline auto AtLeast(double least)
{
    return [least](const auto& value) {
        return HoldsForAll(value, [least](double number) { return number >= least; })
                   ? std::string()
                   : RuleText("must be at least", least);
    };
}
inline auto AtMost(double most)
{
    return [most](const auto& value) {
        return HoldsForAll(value, [most](double number) { return number <= most; }) ? std::string()
                                                                                    : RuleText("must be at most", most);
    };
}
inline auto NotEmpty()
{
    return [](const auto& value) {
        return std::string(value.empty() ? "must not be empty" : "");
    };
}

// --- the description of a type

namespace FieldsDetail
{
// These flags choose the branch in MakeType. They match the exact template only: a class derived
// from std::vector, or a const vector, gives false.
template <class T>
constexpr bool IsVector = false;
template <class T, class A>
constexpr bool IsVector<std::vector<T, A>> = true;
template <class T>
constexpr bool IsArray = false;
template <class T, std::size_t N>
constexpr bool IsArray<std::array<T, N>> = true;
template <class T>
constexpr bool IsOptional = false;
template <class T>
constexpr bool IsOptional<std::optional<T>> = true;
template <class T>
constexpr bool IsUniquePointer = false;
// This matches the default deleter only; a unique_ptr with a deleter of its own is not recognised.
template <class T>
constexpr bool IsUniquePointer<std::unique_ptr<T>> = true;
template <class T>
constexpr bool IsSharedPointer = false;
template <class T>
constexpr bool IsSharedPointer<std::shared_ptr<T>> = true;
// Judged by use and not by name, so any class with these two types and a fitting operator[] is a
// map. A std::set has no mapped_type and is none.
template <class T>
concept Map = requires(T& map, const typename T::key_type& key, typename T::mapped_type& value) { value = map[key]; };
// Read alone decides, but MakeCustomType also uses Write and operator==, so a type that has only
// Read passes here and then does not compile.
template <class T>
concept Custom =
    requires(T& value, const JsonValue& json, JsonReader& reader) { CustomValue<T>::Read(value, json, reader); };

// Needed with the size to read the stored bytes as a number: 0xFF in an enum of one byte is -1 if
// signed, 255 if not.
template <class T>
constexpr bool IsSignedEnum = std::is_signed_v<std::underlying_type_t<T>>;

template <class T>
const FieldList& FieldsOf()
{
    // Describe runs once, on the first call, and the list then lasts as long as the program. A
    // type's description holds only the address of this function, so a record can have a vector of
    // itself without Describe calling itself.
    static const FieldList list = [] {
        Fields<T> fields;
        T::Describe(fields);
        // A member of a local is not moved on return by itself; without std::move the whole list
        // would be copied.
        return std::move(fields.list);
    }();
    return list;
}

template <class T>
constexpr auto MakeType();
// One constant for each type, with the same address in every .cpp, so descriptions can point to
// one another and never have to be freed.
template <class T>
inline constexpr auto Type = MakeType<T>();

// Start, count and element size are enough to reach any element without knowing T: the third float
// lies 2 * 4 = 8 bytes after data().
template <class T>
constexpr ListType MakeListType()
{
    using Element = typename T::value_type;
    static_assert(!std::is_same_v<Element, bool> || IsArray<T>, "vector<bool> has no bools in it");
    return {{ValueKind::List, &typeid(T)},
            &Type<Element>,
            sizeof(Element),
            [](const void* list) { return static_cast<const T*>(list)->size(); },
            [](const void* list) { return static_cast<void*>(const_cast<T*>(static_cast<const T*>(list))->data()); },
            [](void* list, std::size_t count) {
                // A vector is replaced, not resized: old elements are destroyed and all count new
                // ones start from their defaults, so pointers to elements must be fetched again.
                // Parentheses matter, as T{count} could mean one element with that value. An array
                // keeps its length and ignores count.
                if constexpr (IsVector<T>)
                    *static_cast<T*>(list) = T(count);
                else
                    *static_cast<T*>(list) = T{};
            }};
}

template <class T>
constexpr MapType MakeMapType()
{
    using Key = typename T::key_type;
    struct Access
    {
        // Keys travel as text for std::string and as a number for everything else. The cast checks
        // no range, so the number must fit Key.
        static Key ToKey(const MapKey& key)
        {
            if constexpr (std::is_same_v<Key, std::string>)
                return Key(key.text);
            else
                return static_cast<Key>(key.number);
        }
        static MapKey FromKey(const Key& key)
        {
            if constexpr (std::is_same_v<Key, std::string>)
                return {key, 0};
            else
                return {{}, static_cast<std::int64_t>(key)};
        }
        static void Clear(void* map) { *static_cast<T*>(map) = T(); }
        // Gives null for an absent key and adds nothing, unlike the function with operator[] in
        // the table below, which creates a default entry.
        static void* Find(const void* map, const MapKey& wanted)
        {
            // One function serves those who read and those who write, so const is cast away.
            // Writing through the result is allowed only if the map itself is not const.
            T& entries = *const_cast<T*>(static_cast<const T*>(map));
            // A Find of the map's own must return a pointer to the value or null; the standard
            // find gives an iterator that has to be translated.
            if constexpr (requires { entries.Find(ToKey(wanted)); })
                return entries.Find(ToKey(wanted));
            else
            {
                const auto found = entries.find(ToKey(wanted));
                return found == entries.end() ? nullptr : &found->second;
            }
        }
        // The visitor may change the value in place but must not remove the entry, since the loop
        // steps on from it.
        static void Visit(const void* map, FunctionRef<void(const MapKey&, void*)> visitor)
        {
            for (auto& [key, value] : *const_cast<T*>(static_cast<const T*>(map)))
                visitor(FromKey(key), &value);
        }
    };
    return {{ValueKind::Map, &typeid(T)},
            &Type<Key>,
            &Type<typename T::mapped_type>,
            [](const void* map) { return static_cast<const T*>(map)->size(); },
            Access::Clear,
            [](void* map, const MapKey& key) -> void* { return &(*static_cast<T*>(map))[Access::ToKey(key)]; },
            Access::Find,
            Access::Visit};
}

// Serves optional, shared_ptr and unique_ptr to a class without virtual methods. Element is passed
// separately because for shared_ptr<const X> it is X without the const.
template <class T, class Element>
constexpr OptionalType MakeOptionalType()
{
    return {{ValueKind::Optional, &typeid(T)},
            &Type<Element>,
            [](const void* optional) -> void* {
                T& value = *const_cast<T*>(static_cast<const T*>(optional));
                return value ? const_cast<Element*>(&*value) : nullptr;
            },
            [](void* optional) -> void* {
                T& value = *static_cast<T*>(optional);
                // Either way a fresh Element replaces the old one. Others who share an old
                // shared_ptr keep their object unchanged, as this pointer moves to a new one.
                if constexpr (IsOptional<T>)
                    value.emplace();
                else
                    value = std::make_unique<Element>();
                // The object was made as a plain Element, so it may be filled through this pointer
                // even where T points to const.
                return const_cast<Element*>(&*value);
            },
            [](void* optional) {
                static_cast<T*>(optional)->reset();
            }};
}

template <class T>
constexpr PolymorphicType MakePolymorphicType()
{
    using Base = typename T::element_type;
    // The dynamic_cast to void gives the start of the whole object, which field access needs; the
    // Base part may lie further in when a class has several bases. A null pointer stays null.
    return {{ValueKind::Polymorphic, &typeid(T)},
            &typeid(Base),
            [](const void* pointer) { return dynamic_cast<void*>(static_cast<const T*>(pointer)->get()); },
            [](const void* pointer) -> const std::type_info& {
                // The pointer must be set: there is no object to ask for its type otherwise.
                const Base& object = **static_cast<const T*>(pointer);
                return typeid(object);
            },
            [](void* pointer, void* base) {
                // Takes ownership. The address must be that of the Base part, as
                // DescribedClass::make returns it; a cast from void* adjusts nothing, so the start
                // of the whole object would be wrong where the two differ.
                static_cast<T*>(pointer)->reset(static_cast<Base*>(base));
            }};
}

template <class T>
constexpr CustomType MakeCustomType()
{
    // Stays null if the CustomValue has no IsSet, so check it before calling.
    bool (*isSet)(const void*, const FieldContext&) = nullptr;
    if constexpr (requires(const T& value, const FieldContext& context) { CustomValue<T>::IsSet(value, context); })
        isSet = [](const void* value, const FieldContext& context) {
            return CustomValue<T>::IsSet(*static_cast<const T*>(value), context);
        };
    return {{ValueKind::Custom, &typeid(T)},
            [](void* value, const JsonValue& json, JsonReader& reader) {
                CustomValue<T>::Read(*static_cast<T*>(value), json, reader);
            },
            [](const void* value, JsonWriter& writer) { CustomValue<T>::Write(*static_cast<const T*>(value), writer); },
            [](void* to, const void* from, [[maybe_unused]] const FieldContext& context) {
                // A Copy of the type's own wins, as it can use the context; plain assignment is
                // the fallback.
                if constexpr (requires(T& t, const T& f) { CustomValue<T>::Copy(t, f, context); })
                    CustomValue<T>::Copy(*static_cast<T*>(to), *static_cast<const T*>(from), context);
                else
                    *static_cast<T*>(to) = *static_cast<const T*>(from);
            },
            [](const void* a, const void* b) { return *static_cast<const T*>(a) == *static_cast<const T*>(b); },
            isSet};
}

template <class T>
constexpr auto MakeType()
{
    // The order of the branches matters. A CustomValue comes first and so overrides whatever else
    // the type is, even a record with Describe, and bool must precede the integers because it
    // counts as integral too.
    if constexpr (Custom<T>)
        return MakeCustomType<T>();
    else if constexpr (std::is_same_v<T, bool>)
        return ValueType{ValueKind::Bool, &typeid(T)};
    else if constexpr (std::is_integral_v<T>)
        return IntegerType{{ValueKind::Integer, &typeid(T)}, sizeof(T), std::is_signed_v<T>};
    else if constexpr (std::is_floating_point_v<T>)
        return FloatType{{ValueKind::Float, &typeid(T)}, sizeof(T)};
    else if constexpr (std::is_same_v<T, std::string>)
        return ValueType{ValueKind::Text, &typeid(T)};
    else if constexpr (NamedEnum<T>)
        return EnumType{{{ValueKind::Enum, &typeid(T)}, sizeof(T), IsSignedEnum<T>}, &EnumTableOf<T>};
    else if constexpr (std::is_enum_v<T>)
        return EnumType{{{ValueKind::Enum, &typeid(T)}, sizeof(T), IsSignedEnum<T>}, nullptr};
    else if constexpr (IsVector<T> || IsArray<T>)
        return MakeListType<T>();
    else if constexpr (IsOptional<T>)
        return MakeOptionalType<T, typename T::value_type>();
    else if constexpr (IsSharedPointer<T>)
        return MakeOptionalType<T, std::remove_const_t<typename T::element_type>>();
    else if constexpr (IsUniquePointer<T>)
    {
        // A polymorphic element may really be of a derived class, so its type must be found at run
        // time. Otherwise the pointer is just a value that may be absent.
        if constexpr (std::is_polymorphic_v<typename T::element_type>)
            return MakePolymorphicType<T>();
        else
            return MakeOptionalType<T, typename T::element_type>();
    }
    else if constexpr (Map<T>)
        return MakeMapType<T>();
    else
    {
        static_assert(Described<T>, "This type has no Describe of its own (Fields.hpp) and no CustomValue here.");
        return RecordType{{ValueKind::Record, &typeid(T)}, &FieldsOf<T>};
    }
}

// Takes the value's type out of a member pointer: for &CurrencyAmount::amount that is
// std::int64_t. Object is left aside, since for an inherited member it names the base and not the
// record.
template <class T>
struct MemberOf;
template <class Object, class Value>
struct MemberOf<Value Object::*>
{
    using Type = Value;
};
} // namespace FieldsDetail

// The reference shows only the common part; the kind tells which fuller description stands behind
// it, to be had with As.
template <class T>
const ValueType& TypeOf()
{
    return FieldsDetail::Type<T>;
}

// --- filling

template <class Record>
template <auto Member, class... Rules>
Field& Fields<Record>::Add(std::string_view key, Rules... rules)
{
    using Value = typename FieldsDetail::MemberOf<decltype(Member)>::Type;
    // Member is a template argument, so the lambda captures nothing and can be a plain function
    // pointer. It expects the address of a Record; for a field included from a base, baseOffset
    // leads there.
    Field& field = Put(key, FieldsDetail::Type<Value>,
                       [](void* record) -> void* { return &(static_cast<Record*>(record)->*Member); });
    (field.rules.push_back([rule = std::move(rules)](const void* value) -> std::string {
        return rule(*static_cast<const Value*>(value));
    }),
     ...);
    return field;
}

template <class Record>
template <class Getter>
void Fields<Record>::AddComputed(std::string_view key, Getter getter)
{
    using Value = std::remove_cvref_t<std::invoke_result_t<Getter, const Record&>>;
    // There is no member to point to, hence the null; the value comes from compute instead.
    Put(key, FieldsDetail::Type<Value>, nullptr).compute = [getter](const void* record,
                                                                    FunctionRef<void(const void*)> use) {
        // The result lives only during this call, so use must not keep the pointer. std::invoke
        // accepts both a method and a function that takes the record.
        const Value value = std::invoke(getter, *static_cast<const Record*>(record));
        use(&value);
    };
}

template <class Record>
template <class Base>
void Fields<Record>::Include()
{
    static_assert(std::is_base_of_v<Base, Record>);
    // Raw bytes with the size and alignment of a Record, only to measure how far into it Base
    // lies; no Record is constructed. A virtual base will not do, as its position is looked up in
    // a live object.
    alignas(Record) std::byte place[sizeof(Record)];
    const void* const base = static_cast<const Base*>(reinterpret_cast<const Record*>(place));
    // Zero for a first base at the start of the record; a second base behind one of 16 bytes
    // typically gives 16.
    PutAll(FieldsDetail::FieldsOf<Base>(), static_cast<const std::byte*>(base) - place);
}

template <class Record>
template <class... Bases>
FieldList Fields<Record>::Collect()
{
    Fields fields;
    // A level without a Describe of its own is passed over, so plain classes may stand in the list
    // of bases.
    const auto include = [&]<class Level>(std::type_identity<Level>) {
        if constexpr (Described<Level>)
            fields.template Include<Level>();
    };
    // Farthest base first: a fold over assignments runs from right to left.
    [[maybe_unused]] int order = 0;
    ((include(std::type_identity<Bases>()), order) = ... = 0);
    // Last, so that the record's own description wins where a key is shared. Collect<Near, Far>
    // thus lists Far, Near, Record. If Describe includes a base again, its keys are replaced in
    // place and not doubled.
    include(std::type_identity<Record>());
    return std::move(fields.list);
}

// Written as [x, y].
template <>
struct CustomValue<Vector2>
{
    static void Read(Vector2& value, const JsonValue& json, JsonReader& reader);
    static void Write(const Vector2& value, JsonWriter& writer);
};
// Written as [left, bottom, width, height].
template <>
struct CustomValue<Rect>
{
    // Rect itself holds two corners, so the size is converted: [1, 2, 3, 4] becomes min (1, 2) and
    // max (4, 6), and is written back as the same four numbers.
    static void Read(Rect& value, const JsonValue& json, JsonReader& reader);
    static void Write(const Rect& value, JsonWriter& writer);
};
// Written as "#RRGGBB", or "#RRGGBBAA" if it is not opaque.
template <>
struct CustomValue<Colour>
{
    // Names are read too but not kept: "red" is written back as "#DC4B3C".
    static void Read(Colour& value, const JsonValue& json, JsonReader& reader);
    static void Write(const Colour& value, JsonWriter& writer);
};
