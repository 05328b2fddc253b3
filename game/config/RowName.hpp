// The id of a balance table's row, in a field of a component or of settings:
//
//     RowName<"chests"> chest;                  // config.chests.Find(chest.id)
//
// The content's checker sees to it that there is one, and that the levels have a place for every row that needs one.
#pragma once

#include "engine/base/CustomValue.hpp"

#include <algorithm>
#include <set>
#include <string>
#include <string_view>

template <std::size_t Size>
struct TableKey
{
    char text[Size];
    consteval TableKey(const char (&key)[Size]) { std::copy_n(key, Size, text); }
};

template <TableKey Table>
struct RowName
{
    std::string id;

    bool operator==(const RowName&) const = default;
};

// Who reads with this in the context learns which rows were named.
struct NamedRows
{
    std::set<std::pair<std::string_view, std::string>> rows; // the table's key and the id
};

void ReadRowName(std::string_view table, std::string& id, const JsonValue& json, JsonReader& reader);
void WriteRowName(const std::string& id, JsonWriter& writer);

template <TableKey Table>
struct CustomValue<RowName<Table>>
{
    static void Read(RowName<Table>& value, const JsonValue& json, JsonReader& reader)
    {
        ReadRowName(Table.text, value.id, json, reader);
    }
    static void Write(const RowName<Table>& value, JsonWriter& writer) { WriteRowName(value.id, writer); }
};
