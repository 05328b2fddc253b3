// All that the game sells for real money: content/settings/store.json. What the player gets for it, the balance says.
#pragma once

#include "engine/assets/SettingsAssets.hpp"
#include "engine/platform/phone/IAppStore.hpp"

// clang-format off
#define STORE_NUMBERS(X) \
    X(NotSpecified, 0) X(GooglePlay, 1) X(AmazonAppStore, 2) X(UDP, 3) X(MacAppStore, 4) X(AppleAppStore, 5) \
    X(WinRT, 6) X(fake, 7)
DEFINE_IDS(StoreNumber, STORE_NUMBERS);
// clang-format on

// What a product is called in one store.
struct StoreId
{
    std::string id;
    StoreNumber store = StoreNumber::fake;

    bool operator==(const StoreId&) const = default;
    std::vector<std::string> Validate() const;
    static void Describe(Fields<StoreId>& fields);
};

struct ShopInventoryItemData
{
    std::string gameItemId; // the name of a PurchaseId
    StoreProductType productType = StoreProductType::Consumable;
    std::string pricePoint; // in dollars, with a dot: "4.99"
    std::vector<StoreId> storeIds;

    // Empty if that store does not have it.
    std::string GetStoreItemId(StoreNumber store) const;
    // Nothing if it is no such number.
    std::optional<std::int64_t> GetPriceInMillionths() const;

    std::vector<std::string> Validate() const;
    static void Describe(Fields<ShopInventoryItemData>& fields);
};

// A product as an application lists it that keeps its catalogue elsewhere than in the settings.
struct ApplicationItem
{
    std::string gameItemId;
    bool isConsumable = true;
    std::string pricePoint;
    std::string appleId, googleId;
};

struct ShopInventory : SettingsAsset
{
    static constexpr SettingsFile File = "store";

    ShopInventory() = default;
    explicit ShopInventory(const std::vector<ApplicationItem>& ofApplication);

    std::vector<ShopInventoryItemData> items;

    std::vector<std::string> Validate() const override;
    static void Describe(Fields<ShopInventory>& fields);
};
