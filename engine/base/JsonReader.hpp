// Fills described values from JSON. Keys are matched exactly, else ignoring the case of letters; missing keys and nulls
// leave the default; enums are given by name or number. A value of the wrong type is an error and leaves the default
// too; so does a number against a rule. Rules see what was left out, too. An unknown key is a lesser fault. Reading
// goes on, so that all faults are told.
#pragma once

#include "engine/base/Fields.hpp"
#include "engine/base/JsonValue.hpp"

#include <bitset>

// Which fields of a record were given, by their place in its list.
using GivenFields = std::bitset<256>;

class JsonReader
{
public:
    JsonReader(const JsonDocument& document, Problems& problems, const FieldContext& context);

    template <class T>
    bool Read(T& value, const JsonValue& json)
    {
        return Read(TypeOf<T>(), &value, json);
    }
    // False if there was an error in it.
    bool Read(const ValueType& type, void* value, const JsonValue& json);

    // A record that several files make up together: each gives what it changes, and in the end the rules see what none
    // of them has given.
    bool ReadLayer(const FieldList& fields, void* record, const JsonValue& json, GivenFields& given);
    void CheckLeftOut(const FieldList& fields, const void* record, const JsonValue& json, const GivenFields& given);

    // Faults of custom values and of those who walk a document themselves.
    void Fail(const JsonValue& json, std::string text);
    void Warn(const JsonValue& json, std::string text);
    // About a key that should be in there.
    void FailMissing(const JsonValue& json, std::string_view key, std::string text);

    const FieldContext& GetContext() const { return _context; }

private:
    struct Walk;
    void Tell(bool isError, const JsonValue& json, std::string_view key, std::string text);

    const JsonDocument& _document;
    Problems& _problems;
    const FieldContext& _context;
    std::size_t _errors = 0;
    std::size_t _told = 0;
    std::vector<std::pair<const FieldList*, std::string_view>> _unknown;
};
