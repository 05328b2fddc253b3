#include "game/config/ConfigTables.hpp"

#include "engine/base/JsonReader.hpp"

namespace
{
template <class T>
constexpr bool IsTable = false;
template <class Row>
constexpr bool IsTable<Table<Row>> = true;

// Of a table with one row, which has to be called "main".
template <class Row>
void ReadMain(Row& row, const JsonValue& json, JsonReader& reader)
{
    Row read;
    if (const JsonValue main = json.Find("main"); main && reader.Read(read, main))
    {
        row = std::move(read);
        row.id = "main";
    }
}

template <class Row>
void ReadTable(Table<Row>& table, const JsonValue& json, JsonReader& reader)
{
    const auto rows = json.GetMembers();
    table.Reserve(rows.size());
    for (const auto& [id, value] : rows)
    {
        Row row;
        if (!reader.Read(row, value))
            continue;
        row.id = id;
        if (!table.Add(std::move(row)))
            reader.Fail(value, "there is a row of that id already");
    }
}

template <auto Member, class Row>
constexpr TableType Describe(std::string_view key)
{
    using Value = std::remove_cvref_t<decltype(std::declval<ConfigTables&>().*Member)>;
    if constexpr (IsTable<Value>)
        return {key, &TypeOf<Row>(),
                [](ConfigTables& tables, const JsonValue& json, JsonReader& reader) {
                    ReadTable(tables.*Member, json, reader);
                },
                [](const ConfigTables& tables, FunctionRef<void(const std::string&, const void*)> visitor) {
                    for (const auto& row : tables.*Member)
                        visitor(row.id, &row);
                }};
    else
        return {key, &TypeOf<Row>(),
                [](ConfigTables& tables, const JsonValue& json, JsonReader& reader) {
                    ReadMain(tables.*Member, json, reader);
                },
                [](const ConfigTables& tables, FunctionRef<void(const std::string&, const void*)> visitor) {
                    visitor((tables.*Member).id, &(tables.*Member));
                }};
}

} // namespace

std::span<const TableType> GetTableTypes()
{
    static const TableType types[] = {
        Describe<&ConfigTables::settings, SettingsRow>("settings"),
        Describe<&ConfigTables::trailhandSettings, TrailhandSettingsRow>("trailhandSettings"),
#define ADD_TABLE(Row, name, key) Describe<&ConfigTables::name, Row>(key),
        BALANCE_TABLES(ADD_TABLE)
#undef ADD_TABLE
    };
    return types;
}

const TableType* FindTableType(std::string_view key)
{
    const auto types = GetTableTypes();
    const auto found = std::ranges::find(types, key, &TableType::key);
    return found == types.end() ? nullptr : &*found;
}
