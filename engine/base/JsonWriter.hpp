// Writes described values, or whatever a custom value says piece by piece, straight to JSON text.
#pragma once

#include "engine/base/Fields.hpp"

#include <string>

// Who reads it: balance tables and content have ids by name; saved records and the game server have ids by number, but
// by name as keys of maps, and computed fields too.
enum class Dialect
{
    Balance,
    Record
};

enum class Layout
{
    Compact,
    Indented
};

class JsonWriter
{
public:
    JsonWriter(std::string& out, Dialect dialect, Layout layout, const FieldContext& context);

    template <class T>
    void Write(const T& value)
    {
        Write(TypeOf<T>(), &value);
    }
    void Write(const ValueType& type, const void* value);
    // The members of a record, between BeginObject and EndObject.
    void WriteFields(const FieldList& fields, const void* record);

    void BeginObject() { Begin('{'); }
    void EndObject() { End('}'); }
    void BeginList() { Begin('['); }
    void EndList() { End(']'); }
    void Key(std::string_view key);
    void Null();
    void Bool(bool value);
    void Integer(std::int64_t value);
    void Unsigned(std::uint64_t value);
    void Number(double value);
    void Number(float value);
    void Text(std::string_view value);
    void Json(std::string_view value); // text that is JSON already

    const FieldContext& GetContext() const { return _context; }

private:
    void Begin(char bracket);
    void End(char bracket);
    void Separate();
    void NewLine();
    void Quote(std::string_view text);
    template <class Value>
    void Digits(Value value);

    std::string& _out;
    const Dialect _dialect;
    const Layout _layout;
    const FieldContext& _context;
    int _depth = 0;
    bool _isFirst = true; // in its list or object
    bool _isAfterKey = false;
};
