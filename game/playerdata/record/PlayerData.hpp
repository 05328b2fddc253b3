// All that a player has earned, as it is saved: the keys, their order and the numbers of ids are a format that records
// of every older version share.
//
// IPlayerDataService owns the one record of the game. Services change their part of it in place; nothing is written at
// that moment. References into it hold as long as the game runs, pointers into its lists do not.
#pragma once

#include "game/playerdata/record/AnalyticsData.hpp"
#include "game/playerdata/record/InventoryData.hpp"
#include "game/playerdata/record/ItemCraftingData.hpp"
#include "game/playerdata/record/ProgressionData.hpp"
#include "game/playerdata/record/ShopData.hpp"
#include "game/playerdata/record/TasksData.hpp"
#include "game/playerdata/record/WorldData.hpp"

class Problems;
enum class Layout;

struct SettingsData
{
    bool areHapticsEnabled = true;

    static void Describe(Fields<SettingsData>& fields);
};

struct PlayerData
{
    DateTime lastSaveTimeUtc; // of two copies, the later one is the player's
    int versionCode = 0;      // of the game that last played with it; 0: none yet
    int startVersionCode = 0; // of the game that the player began with
    ProgressionData progressionData;
    InventoryData inventoryData;
    AnalyticsData analyticsData;
    PlayerTasksData playerTasksData;
    EquipmentData equipmentData;
    ItemCraftingData itemCraftingData;
    PurchaseData purchaseData;
    HintTutorialData hintTutorialData;
    BuildingsData buildingsData;
    AdventureData adventureData;
    SettingsData settingsData;
    RateMeData rateMeData;
    ShopData shopData;
    AdsData adsData;
    DailyTasksData dailyTasksData;

    // What a later version of the game has added. It is written back as it was: the player has it on another device.
    struct Unknown
    {
        std::string part; // "ShopData", or empty for the record itself
        std::string key;
        std::string json;
    };
    std::vector<Unknown> unknown;

    static PlayerData MakeNew(const DateTime& now);
    // Nothing if the text is no record, or has a fault in it; `problems` says which. What could be read of a faulty one
    // is then in `salvaged`.
    static std::optional<PlayerData> Read(std::string_view text, Problems& problems, PlayerData* salvaged = nullptr);
    std::string ToJson(Layout layout) const;
    void ToJson(Layout layout, std::string& text) const; // in place of what it says

    // Starts over, with what was bought for real money.
    void Wipe(const DateTime& now);

    static void Describe(Fields<PlayerData>& fields);
};
