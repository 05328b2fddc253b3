// Tells of purchases with real money, each once, and keeps count of what this player has spent.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "game/services/analytics/Tracker.hpp"
#include "game/shop/store/StoreRecords.hpp"

struct DeduZeraUserData
{
    static constexpr const char* Key = "DeduZeraModule_Analytics_UserData";

    std::string playerPrefsKey = Key;
    float totalMoneySpent = 0;
    int purchaseCount = 0; // begun, less those that failed or are awaited

    bool IsValid() const { return totalMoneySpent >= 0 && purchaseCount >= 0; }
    void Populate(EventData& properties) const;
    static void Describe(Fields<DeduZeraUserData>& fields);
};

class DeduZeraTracker : public Tracker<DeduZeraUserData>
{
public:
    void Construct();

    void OnPurchaseStarted(const ShopItemData& item, const std::string& placement);
    void OnPurchaseFinished(const ShopItemData& item, const std::string& placement, const PurchaseOperation& operation);
    // The money may come another day, or never: until then he has not bought it.
    void OnPurchaseAwaited();
    // One that was awaited, or begun in an earlier run.
    void OnLatePurchaseFinished(const ShopItemData& item, const std::string& placement,
                                const PurchaseOperation& operation);
    void OnRestorePurchasesStarted() { SetInterrupted(true); }
    void OnRestorePurchasesFinished(const RestoreOperation& operation);

private:
    void TellEnd(const ShopItemData& item, const std::string& placement, const PurchaseOperation& operation);
    void OnPurchaseSuccessful(const ShopItemData& item, const std::string& placement,
                              const PurchaseOperation& operation);
    void OnPurchaseFailed(const ShopItemData& item, const std::string& placement, const PurchaseOperation& operation);
    // So that the campaign hears of it while the player is still there.
    void SendSkadUpdateTriggers();

    Needed<Preferences> _preferences;
    Needed<EventManager> _events;
    Needed<TrackerList> _trackers;
    Needed<DelayedCalls> _calls;
};
