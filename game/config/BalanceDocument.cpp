#include "game/config/BalanceDocument.hpp"

#include "engine/base/Json.hpp"
#include "engine/platform/Files.hpp"

#include <algorithm>
#include <cmath>

namespace
{
// Whole numbers without a point or an exponent, as readers of counts and prices expect.
void WriteNumber(JsonWriter& writer, double number)
{
    constexpr double LargestExact = 9007199254740992.0;
    if (std::trunc(number) == number && std::abs(number) <= LargestExact)
        writer.Integer(static_cast<std::int64_t>(number));
    else
        writer.Number(number);
}

void WriteValue(JsonWriter& writer, const JsonValue& value)
{
    switch (value.GetKind())
    {
    case JsonKind::Missing:
    case JsonKind::Null:
        return writer.Null();
    case JsonKind::Bool:
        return writer.Bool(value.GetBool());
    case JsonKind::Text:
        return writer.Text(value.GetText());
    case JsonKind::Number:
        return WriteNumber(writer, value.GetNumber());
    case JsonKind::List:
        writer.BeginList();
        for (const JsonValue& item : value.GetItems())
            WriteValue(writer, item);
        return writer.EndList();
    case JsonKind::Object:
        writer.BeginObject();
        for (const auto& [key, member] : value.GetMembers())
        {
            writer.Key(key);
            WriteValue(writer, member);
        }
        return writer.EndObject();
    }
}

void WriteRow(JsonWriter& writer, std::string_view id, const JsonValue& row)
{
    writer.Key(id);
    writer.BeginObject();
    writer.Key("id");
    writer.Text(id);
    for (const auto& [key, value] : row.GetMembers())
    {
        writer.Key(key);
        WriteValue(writer, value);
    }
    writer.EndObject();
}

void WriteTable(JsonWriter& writer, const std::filesystem::path& file, Problems& problems)
{
    const FileRead read = Files::Read(file);
    Problems own(file.filename().string());
    if (!read.IsFound())
        own.Fail(read.reason);
    else if (const auto document = JsonDocument::Parse(read.content, own))
    {
        writer.Key(file.stem().string());
        writer.BeginObject();
        for (const auto& [id, row] : document->GetRoot().GetMembers())
            WriteRow(writer, id, row);
        writer.EndObject();
    }
    problems.Take(std::move(own));
}
} // namespace

std::optional<std::string> JoinBalanceTables(const std::filesystem::path& folder, Problems& problems)
{
    std::vector<std::filesystem::path> files;
    std::error_code error;
    for (const auto& entry : std::filesystem::directory_iterator(folder, error))
        if (entry.path().extension() == ".json")
            files.push_back(entry.path());
    if (files.empty())
        problems.Fail("there are no tables in " + folder.string());
    std::ranges::sort(files);

    std::string text;
    const FieldContext context;
    JsonWriter writer(text, Dialect::Balance, Layout::Compact, context);
    writer.BeginObject();
    for (const auto& file : files)
        WriteTable(writer, file, problems);
    writer.EndObject();
    return problems.HasErrors() ? std::nullopt : std::optional(std::move(text));
}
