// The name of something in a library (an animation, a feedback, a behaviour tree) in a field of a component. Where the
// library is in the context of whoever reads it, as it is for the content's checker, the name must be there.
#pragma once

#include "engine/base/Fields.hpp"
#include "engine/base/JsonReader.hpp"
#include "engine/base/JsonWriter.hpp"

template <class Library>
struct NameIn
{
    std::string name;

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
