// The balance document, read: all its tables. For those who make or walk them; others ask Config.
#pragma once

#include "game/config/TableList.hpp"
#include "game/config/rows/CreatureRows.hpp"
#include "game/config/rows/HeroRows.hpp"
#include "game/config/rows/HomeRows.hpp"
#include "game/config/rows/ItemRows.hpp"
#include "game/config/rows/JourneyRows.hpp"
#include "game/config/rows/LootRows.hpp"
#include "game/config/rows/SettingsRow.hpp"
#include "game/config/rows/ShopRows.hpp"
#include "game/config/rows/WeaponRows.hpp"
#include "game/config/rows/WorldRows.hpp"

#include "engine/base/FunctionRef.hpp"

#include <span>

class JsonReader;
class JsonValue;
struct ValueType;

struct ConfigTables
{
    SettingsRow settings;
    TrailhandSettingsRow trailhandSettings;
#define ADD_TABLE(Row, name, key) Table<Row> name;
    BALANCE_TABLES(ADD_TABLE)
#undef ADD_TABLE
};

// One table for those who walk all of them without knowing their rows: the reader, the checker, tools.
struct TableType
{
    std::string_view key; // in the document
    const ValueType* row;
    // Adds the rows of a JSON object. A faulty row is left out, and the reader told why.
    void (*read)(ConfigTables& tables, const JsonValue& json, JsonReader& reader);
    void (*visit)(const ConfigTables& tables, FunctionRef<void(const std::string& id, const void* row)> visitor);
};

std::span<const TableType> GetTableTypes();
const TableType* FindTableType(std::string_view key);
