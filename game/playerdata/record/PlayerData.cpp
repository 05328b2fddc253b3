#include "game/playerdata/record/PlayerData.hpp"

#include "engine/base/Json.hpp"

PlayerData PlayerData::MakeNew(const DateTime& now)
{
    PlayerData record;
    record.adsData.lastInterstitialRetriggerValueUpdate = now;
    return record;
}

std::optional<PlayerData> PlayerData::Read(std::string_view text, Problems& problems, PlayerData* salvaged)
{
    PlayerData record;
    if (FromJson(text, record, problems))
        return record;
    if (salvaged)
        *salvaged = std::move(record);
    return {};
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
