// Purchases that were begun and have no end yet, as the store knows them: written to the preferences before it is
// asked, and forgotten once it refused, or was told that the player has his goods. What he gets for each says his
// record (PendingPurchaseData).
#pragma once

#include "engine/base/Fields.hpp"
#include "engine/platform/Preferences.hpp"

struct PendingPurchase
{
    std::string gameItemId;
    std::string storeItemId;
    std::string placement;
    bool trackToAmplitude = false;
    bool trackToAdjust = false;

    static void Describe(Fields<PendingPurchase>& fields);
};

class PendingPurchasesHandler
{
public:
    static constexpr const char* PendingPurchasesPrefsKey = "shop_core_pending_purchases";

    // What cannot be read is set aside, and the game goes on.
    explicit PendingPurchasesHandler(Preferences& preferences);

    // One for each product, the latest. False, and it is not kept, if it could not be written to the disk.
    bool Add(const PendingPurchase& purchase);
    void Remove(const std::string& storeItemId);
    const PendingPurchase* Find(const std::string& storeItemId) const;
    const std::vector<PendingPurchase>& GetPurchases() const { return _purchases; }

private:
    bool Save();

    Preferences* _preferences;
    std::vector<PendingPurchase> _purchases;
};
