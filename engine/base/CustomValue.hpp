// For a type that reads and writes itself as a field (see Fields.hpp), specialise this:
//
//     template <class T>
//     struct CustomValue<Ref<T>>
//     {
//         static void Read(Ref<T>& value, const JsonValue& json, JsonReader& reader);
//         static void Write(const Ref<T>& value, JsonWriter& writer);
//         static void Copy(Ref<T>& to, const Ref<T>& from, const FieldContext& context);   // if = will not do
//         static bool IsSet(const Ref<T>& value, const FieldContext& context);             // if it must lead somewhere
//     };
#pragma once

class JsonReader;
class JsonValue;
class JsonWriter;

template <class T>
struct CustomValue;
