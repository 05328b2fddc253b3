// Sells products of the phone's store. It knows what was paid, and nothing of what the player gets for it: that is the
// payout handler's.
//
// Whatever the store delivers is handed over, once, whenever it comes: during a purchase, in the middle of a ride, at a
// start days later. The store is told when the goods are on the disk, and delivers again until then.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/MainThreadDispatcher.hpp"
#include "engine/base/Signal.hpp"
#include "game/shop/store/PendingPurchases.hpp"
#include "game/shop/store/StoreRecords.hpp"

class DeduZeraTracker;
class SettingsAssets;
struct ShopInventory;

class ShopModule : public Owner, private IAppStoreListener
{
public:
    void Construct();

    // Before InitializeAsync: sells these products in place of those in content/settings/store.json. They outlive this.
    void SetInventory(const ShopInventory& inventory) { _inventory = &inventory; }
    // The handler outlives the module, or takes itself back with ForgetPayoutHandler.
    Promise<EInitializeResult> InitializeAsync(IPurchasePayoutHandler& purchasePayoutHandler);
    void ForgetPayoutHandler() { _handler = nullptr; }
    bool IsInitialized() const { return _isInitialized; }
    // What the store has of the catalogue, in its order.
    const std::vector<ShopItemData>& GetVerifiedItems() const { return _verifiedItems; }

    // Where it was offered, is for the statistics.
    Promise<PurchaseOperation> PurchaseAsync(ShopItemData item, std::string placement);
    // Asks the store for all that was bought for good.
    Promise<RestoreOperation> RestorePurchasesAsync();
    // Hands over what was delivered before the player could see it. What comes later is handed over at once.
    Promise<ResumeOperation> ResumePurchasesAsync();

    // One of these is under way. Told each time it is set.
    bool IsBusy() const { return _isBusy; }
    Signal<bool> onBusy;

private:
    // The store's word on the purchase that waits.
    struct StoreAnswer
    {
        EPurchaseResult result = EPurchaseResult::SUCCESSFUL;
        StoreProduct product{};
        std::string message{};
    };

    // From any thread
    void OnDelivered(const StoreProduct& product) override;
    void OnPurchaseFailed(const std::string& productId, PurchaseFailure why, const std::string& message) override;

    void Receive(const StoreProduct& product);
    void ReceiveFailure(const std::string& productId, const StoreAnswer& answer);
    // True if somebody waits for that product.
    bool AnswerPurchase(const std::string& productId, const StoreAnswer& answer);

    std::optional<PurchaseOperation> GetRefusal() const;
    const ShopItemData* FindItem(const std::string& storeItemId) const;
    std::string GetPlacement(const std::string& storeItemId) const;
    PurchaseOperation PayOut(const StoreProduct& product);
    ResumeOperation PayOutWaiting();
    void SetBusy(bool isBusy);

    const ShopInventory* _inventory = nullptr;
    std::optional<PendingPurchasesHandler> _pending;
    std::vector<ShopItemData> _verifiedItems;
    bool _isInitialized = false;
    bool _isBusy = false;
    bool _isResumed = false; // from now on deliveries are handed over as they come

    std::string _awaitedProduct;
    Promise<StoreAnswer> _awaited;
    std::vector<StoreProduct> _delivered;                // waits for the player
    std::optional<std::vector<StoreProduct>> _restoring; // while the store restores

    IPurchasePayoutHandler* _handler = nullptr;
    Needed<SettingsAssets> _assets;
    Needed<Preferences> _preferences;
    Needed<IAppStore> _store;
    Needed<MainThreadDispatcher> _dispatcher;
    Needed<DelayedCalls> _calls;
    Needed<DeduZeraTracker> _tracker;
};
