/*
 * Reads and writes a row's id as plain text. Reading also notes the id for a NamedRows in the
 * context and, where the context has a Config, looks it up in the named table.
 */
#include "game/config/RowName.hpp"

#include "engine/base/JsonReader.hpp"
#include "engine/base/JsonWriter.hpp"
#include "game/config/Config.hpp"
#include "game/config/ConfigTables.hpp"

void ReadRowName(std::string_view table, std::string& id, const JsonValue& json, JsonReader& reader)
{
    if (!reader.Read(id, json) || id.empty())
        return;
    // Noted before the lookup, so the set may hold ids that no row has.
    if (auto* const named = reader.GetContext().Find<NamedRows>())
        named->rows.emplace(table, id);
    const TableType* const type = FindTableType(table);
    const auto* const config = reader.GetContext().Find<const Config>();
    // Without a Config the id stays as read, unchecked.
    if (!config || !type)
        return;
    bool isFound = false;
    type->visit(config->GetTables(), [&](const std::string& row, const void*) { isFound |= row == id; });
    if (!isFound)
        reader.Fail(json, "there is no \"" + id + "\" in " + std::string(table));
}

void WriteRowName(const std::string& id, JsonWriter& writer)
{
    writer.Text(id);
}
