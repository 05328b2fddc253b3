#include "game/playerdata/record/PlayerData.hpp"

#include "engine/base/Json.hpp"

namespace
{
const FieldList& GetFields()
{
    return TypeOf<PlayerData>().As<RecordType>().fields();
}
} // namespace

PlayerData PlayerData::MakeNew(const DateTime& now)
{
    PlayerData record;
    record.adsData.lastInterstitialRetriggerValueUpdate = now;
    return record;
}

std::optional<PlayerData> PlayerData::Read(std::string_view text, Problems& problems, PlayerData* salvaged)
{
    const auto document = JsonDocument::Parse(text, problems);
    if (!document)
        return {};
    PlayerData record;
    const FieldContext context;
    const bool isWhole = JsonReader(*document, problems, context).Read(record, document->GetRoot());
    for (const auto& [key, value] : document->GetRoot().GetMembers())
    {
        const Field* const field = FindField(GetFields(), key);
        if (!field)
            record.unknown.push_back({"", std::string(key), ::ToJson(value)});
        else if (field->type->kind == ValueKind::Record)
            for (const auto& [inner, innerValue] : value.GetMembers())
                if (!FindField(field->type->As<RecordType>().fields(), inner))
                    record.unknown.push_back({std::string(key), std::string(inner), ::ToJson(innerValue)});
    }
    if (isWhole)
        return record;
    if (salvaged)
        *salvaged = std::move(record);
    return {};
}

std::string PlayerData::ToJson(Layout layout) const
{
    std::string text;
    ToJson(layout, text);
    return text;
}

void PlayerData::ToJson(Layout layout, std::string& text) const
{
    text.clear();
    const FieldContext context;
    JsonWriter writer(text, Dialect::Record, layout, context);
    const auto writeUnknown = [&](std::string_view part) {
        for (const Unknown& member : unknown)
            if (member.part == part)
            {
                writer.Key(member.key);
                writer.Json(member.json);
            }
    };
    writer.BeginObject();
    for (const Field& field : GetFields())
    {
        writer.Key(field.key);
        if (field.type->kind != ValueKind::Record)
        {
            writer.Write(*field.type, field.In(this));
            continue;
        }
        writer.BeginObject();
        writer.WriteFields(field.type->As<RecordType>().fields(), field.In(this));
        writeUnknown(field.key);
        writer.EndObject();
    }
    writeUnknown("");
    writer.EndObject();
}

void PlayerData::Wipe(const DateTime& now)
{
    PlayerData fresh = MakeNew(now);
    fresh.lastSaveTimeUtc = lastSaveTimeUtc;
    fresh.versionCode = versionCode;
    fresh.startVersionCode = startVersionCode;
    fresh.purchaseData = std::move(purchaseData);
    *this = std::move(fresh);
}

void SettingsData::Describe(Fields<SettingsData>& fields)
{
    fields.Add<&SettingsData::areHapticsEnabled>("AreHapticsEnabled");
}

void PlayerData::Describe(Fields<PlayerData>& fields)
{
    fields.Add<&PlayerData::lastSaveTimeUtc>("LastSaveTimeUtc");
    fields.Add<&PlayerData::versionCode>("VersionCode");
    fields.Add<&PlayerData::startVersionCode>("StartVersionCode");
    fields.Add<&PlayerData::progressionData>("ProgressionData");
    fields.Add<&PlayerData::inventoryData>("InventoryData");
    fields.Add<&PlayerData::analyticsData>("AnalyticsData");
    fields.Add<&PlayerData::playerTasksData>("PlayerTasksData");
    fields.Add<&PlayerData::equipmentData>("EquipmentData");
    fields.Add<&PlayerData::itemCraftingData>("ItemCraftingData");
    fields.Add<&PlayerData::purchaseData>("PurchaseData");
    fields.Add<&PlayerData::hintTutorialData>("HintTutorialData");
    fields.Add<&PlayerData::buildingsData>("BuildingsData");
    fields.Add<&PlayerData::adventureData>("AdventureData");
    fields.Add<&PlayerData::settingsData>("SettingsData");
    fields.Add<&PlayerData::rateMeData>("RateMeData");
    fields.Add<&PlayerData::shopData>("ShopData");
    fields.Add<&PlayerData::adsData>("AdsData");
    fields.Add<&PlayerData::dailyTasksData>("DailyTasksData");
}
