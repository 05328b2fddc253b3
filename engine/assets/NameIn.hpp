// The name of something in a library (an animation, a feedback, a behaviour tree), in a field or as an argument. The
// content's checker sees to it that it is there: it has the library in the context that fields are read with. In code
// it looks up what is written in quotes; a name that was put together from pieces has to say that it is one.
#pragma once

#include "engine/base/Fields.hpp"
#include "engine/base/JsonReader.hpp"
#include "engine/base/JsonWriter.hpp"

template <class Library>
struct NameIn
{
    std::string name;

    NameIn() = default;
    NameIn(const char* text) : name(text) {}
    explicit NameIn(std::string text) : name(std::move(text)) {}

    bool empty() const { return name.empty(); }
    bool operator==(const NameIn&) const = default;
};

template <class Library>
struct CustomValue<NameIn<Library>>
{
    static void Read(NameIn<Library>& value, const JsonValue& json, JsonReader& reader)
    {
        value.name = json.GetText();
        const auto* const library = reader.GetContext().Find<const Library>();
        if (value.name.empty())
            reader.Fail(json, "must be a name");
        else if (library && !library->Has(value.name))
            reader.Fail(json, "there is no \"" + value.name + "\"");
    }
    static void Write(const NameIn<Library>& value, JsonWriter& writer) { writer.Text(value.name); }
};
