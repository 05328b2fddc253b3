// A setting of a behaviour: written in the tree's file as a value, as "$Name" for a variable of the blackboard, or as
// "$Row.field" for what stands in the creature's row.
//
//     Parameter<float> speed = 2;             // "speed": 3.5   or   "speed": "$Speed"   or   "speed": "$Row.runSpeed"
//     Parameter<Ref<Entity>> target;          // "target": "$Target"
#pragma once

#include "engine/base/JsonReader.hpp"
#include "engine/base/JsonWriter.hpp"
#include "engine/behaviour/Blackboard.hpp"

template <class T>
class Ref;

template <class T>
class Parameter
{
public:
    Parameter() = default;
    Parameter(T value) : _value(std::move(value)) {}

    T Get() const { return _place ? static_cast<T>(*_place) : _value; }
    // For a variable that the behaviour writes.
    void Set(T value) { _place ? void(*_place = static_cast<Blackboard::Kept<T>>(value)) : void(_value = value); }

    bool operator==(const Parameter& other) const
    {
        if constexpr (std::equality_comparable<T>)
            return _name == other._name && _value == other._value;
        else
            return _name == other._name && !_name.empty();
    }

private:
    friend struct CustomValue<Parameter<T>>;

    T _value{}; // what the variable begins as, if there is one
    std::string _name;
    const Field* _field = nullptr; // of the record that the name begins with
    Blackboard::Kept<T>* _place = nullptr;
};

// The variables that a tree's file lists, with the values they begin with.
struct BehaviourVariables
{
    JsonValue list;
};

// What stands in a record that the creature lives by.
namespace RecordFields
{
// Null, and a fault for the reader, if there is no such field or its type does not fit.
const Field* Find(const std::string& path, const ValueType& wanted, const JsonValue& json, JsonReader& reader);
// Null, and a line in the log, if the creature has no such record.
const void* FindValue(const Field& field, const std::string& path, const Blackboard& blackboard);
double ToNumber(const Field& field, const void* value);
} // namespace RecordFields

template <class T>
constexpr bool IsReference = false;
template <class T>
constexpr bool IsReference<Ref<T>> = true;

template <class T>
struct CustomValue<Parameter<T>>
{
    static void Read(Parameter<T>& parameter, const JsonValue& json, JsonReader& reader)
    {
        const std::string_view text = json.GetText();
        if (!text.starts_with('$'))
            return ReadValue(parameter._value, json, reader);
        parameter._name = text.substr(1);
        if constexpr (!IsReference<T>)
            if (parameter._name.find('.') != std::string::npos)
            {
                parameter._field = RecordFields::Find(parameter._name, TypeOf<T>(), json, reader);
                return;
            }
        const auto* const variables = reader.GetContext().Find<const BehaviourVariables>();
        const JsonValue initial = variables ? variables->list.Find(parameter._name) : JsonValue();
        if (!initial)
            reader.Fail(json, "is not among this tree's \"variables\"");
        else if (!initial.Is(JsonKind::Null))
            ReadValue(parameter._value, initial, reader);
    }
    static void Write(const Parameter<T>& parameter, JsonWriter& writer)
    {
        if constexpr (!IsReference<T>)
            if (parameter._name.empty())
                return writer.Write(parameter._value);
        writer.Text("$" + parameter._name);
    }
    // A creature's own copy of a tree is bound to its blackboard.
    static void Copy(Parameter<T>& to, const Parameter<T>& from, const FieldContext& context)
    {
        to._value = from._value;
        to._name = from._name;
        to._field = from._field;
        to._place = nullptr;
        Blackboard* const blackboard = context.Find<Blackboard>();
        if (!blackboard || to._name.empty())
            return;
        if (to._field)
            Load(to._value, *to._field, to._name, *blackboard);
        else
            to._place = &blackboard->At<T>(to._name, to._value);
    }

private:
    static void Load(T& to, const Field& field, const std::string& path, const Blackboard& blackboard)
    {
        const void* const value = RecordFields::FindValue(field, path, blackboard);
        if (!value)
            return;
        if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>)
            to = static_cast<T>(RecordFields::ToNumber(field, value));
        else if constexpr (!IsReference<T>)
            to = *static_cast<const T*>(value);
    }
    static void ReadValue(T& value, const JsonValue& json, JsonReader& reader)
    {
        if constexpr (IsReference<T>)
            reader.Fail(json, "must be a variable, like \"$Target\", which begins as null");
        else
            reader.Read(value, json);
    }
};
