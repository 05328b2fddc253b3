// A JSON text taken apart, and one value in it. Comments (from // to the line's end) may stand between values.
//
//     Problems problems("cow.json");
//     if (const auto document = JsonDocument::Parse(text, problems))
//         for (const auto& [name, component] : document->GetRoot().Find("components").GetMembers()) …
//
// Values and their texts point into the document and end with it.
#pragma once

#include "engine/base/Problems.hpp"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct JsonMember;

// The values of a list, or the members of an object, in the order of the file.
template <class Entry>
class JsonRange
{
public:
    class Iterator
    {
    public:
        const Entry& operator*() const { return _entry; }
        Iterator& operator++()
        {
            GoOn();
            return *this;
        }
        bool operator==(const Iterator& other) const { return _place == other._place; }

    private:
        friend class JsonValue;
        void GoOn();
        void Read();

        const void* _document = nullptr;
        std::size_t _place = 0, _end = 0;
        Entry _entry; // read with the step that leads to it: a call for each of both would take longer than the reading
    };

    Iterator begin() const { return _begin; }
    Iterator end() const { return _end; }
    std::size_t size() const { return _size; }
    bool empty() const { return _size == 0; }

private:
    friend class JsonValue;
    Iterator _begin, _end;
    std::size_t _size = 0;
};

enum class JsonKind
{
    Missing, // what Find gives for a key that is not there
    Null,
    Bool,
    Number,
    Text,
    List,
    Object
};

class JsonValue
{
public:
    JsonValue() = default;

    JsonKind GetKind() const { return _kind; }
    bool Is(JsonKind kind) const { return GetKind() == kind; }
    explicit operator bool() const { return _document != nullptr; }

    // Each gives the default if the value is of another kind.
    bool GetBool(bool otherwise = false) const;
    double GetNumber(double otherwise = 0) const;
    std::string_view GetText(std::string_view otherwise = {}) const;

    // Empty if it is no list, or no object.
    JsonRange<JsonValue> GetItems() const;
    JsonRange<JsonMember> GetMembers() const;
    // The exact key.
    JsonValue Find(std::string_view key) const;

    bool operator==(const JsonValue&) const = default;

private:
    friend struct JsonAccess;
    template <class Entry, class Parsed>
    static JsonRange<Entry> MakeRange(const Parsed& parsed);

    const void* _document = nullptr;
    std::size_t _place = 0;
    JsonKind _kind = JsonKind::Missing;
};

struct JsonMember
{
    std::string_view key;
    JsonValue value;
};

class JsonDocument
{
public:
    // Null if the text is no JSON; `problems` then says where.
    static std::unique_ptr<JsonDocument> Parse(std::string_view text, Problems& problems);
    ~JsonDocument();

    JsonValue GetRoot() const;

    struct Place
    {
        int line = 0;
        std::string path; // "rewards[2].Amount"
    };
    // Slow: meant for faults.
    Place Locate(const JsonValue& value) const;

private:
    struct Parsed;
    explicit JsonDocument(std::unique_ptr<Parsed> parsed);
    std::unique_ptr<Parsed> _parsed;
};
