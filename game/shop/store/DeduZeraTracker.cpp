#include "game/shop/store/DeduZeraTracker.hpp"

namespace
{
constexpr float OursOfThePrice = 0.7f; // the store keeps the rest

EventData AboutPurchase(const ShopItemData& item, const std::string& placement)
{
    EventData data;
    data["price"] = ToMoney(item.pricePoint);
    data["pack"] = item.storeItemId;
    data["placement"] = placement;
    return data;
}

// The prices that are added up and reported are of single precision.
float GetRevenue(const ShopItemData& item)
{
    return static_cast<float>(ToMoney(item.pricePoint));
}
} // namespace

void DeduZeraUserData::Populate(EventData& properties) const
{
    properties["money_spent"] = static_cast<double>(totalMoneySpent);
    properties["number_of_purchases"] = std::int64_t(purchaseCount);
    properties["paying"] = std::string(purchaseCount > 0 ? "true" : "false");
}

void DeduZeraUserData::Describe(Fields<DeduZeraUserData>& fields)
{
    fields.Add<&DeduZeraUserData::playerPrefsKey>("playerPrefsKey");
    fields.Add<&DeduZeraUserData::totalMoneySpent>("totalMoneySpent");
    fields.Add<&DeduZeraUserData::purchaseCount>("purchaseCount");
}

void DeduZeraTracker::Construct()
{
    Setup(*_preferences, *_events, *_trackers);
}

void DeduZeraTracker::OnPurchaseStarted(const ShopItemData& item, const std::string& placement)
{
    ++Data().purchaseCount;
    SetInterrupted(true);
    TrackEvent("SHOP_PURCHASE_STARTED", AboutPurchase(item, placement), ETrackingEndpoint::AMPLITUDE);
}

void DeduZeraTracker::OnPurchaseFinished(const ShopItemData& item, const std::string& placement,
                                         const PurchaseOperation& operation)
{
    SetInterrupted(false);
    TellEnd(item, placement, operation);
}

void DeduZeraTracker::OnPurchaseAwaited()
{
    SetInterrupted(false);
    --Data().purchaseCount;
}

void DeduZeraTracker::OnLatePurchaseFinished(const ShopItemData& item, const std::string& placement,
                                             const PurchaseOperation& operation)
{
    ++Data().purchaseCount;
    TellEnd(item, placement, operation);
}

void DeduZeraTracker::TellEnd(const ShopItemData& item, const std::string& placement,
                              const PurchaseOperation& operation)
{
    if (operation.IsSuccessful())
        return OnPurchaseSuccessful(item, placement, operation);
    --Data().purchaseCount;
    OnPurchaseFailed(item, placement, operation);
}

void DeduZeraTracker::OnPurchaseSuccessful(const ShopItemData& item, const std::string& placement,
                                           const PurchaseOperation& operation)
{
    Data().totalMoneySpent += GetRevenue(item);
    Save();
    if (operation.trackToAmplitude)
        TrackEvent("SHOP_PURCHASE_ADDED", AboutPurchase(item, placement), ETrackingEndpoint::AMPLITUDE);
    if (Data().purchaseCount == 1)
    {
        TrackEvent("UNIQUE_FIRST_IAP", {}, ETrackingEndpoint::ADJUST);
        TrackEvent("UNIQUE_FIRST_PURCHASE", {}, ETrackingEndpoint::FIREBASE);
    }
    if (operation.trackToAdjust)
        GetEvents().Raise(TrackedRevenueEvent{item.gameItemId, 1, GetRevenue(item) * OursOfThePrice});
    else
        SendSkadUpdateTriggers();
}

void DeduZeraTracker::OnPurchaseFailed(const ShopItemData& item, const std::string& placement,
                                       const PurchaseOperation& operation)
{
    EventData data = AboutPurchase(item, placement);
    data["reason"] = std::string(NameOf(operation.result));
    data["message"] = operation.errorMessage;
    TrackEvent("SHOP_PURCHASE_FAILED", data, ETrackingEndpoint::AMPLITUDE);
}

void DeduZeraTracker::SendSkadUpdateTriggers()
{
    constexpr const char* Trigger = "SKAD_UPDATE_TRIGGER";
    TrackEvent(Trigger, {}, ETrackingEndpoint::ADJUST);
    for (const double seconds : {5, 15, 45})
        _calls->In(*this, Clock::Real, seconds, [this] { TrackEvent(Trigger, {}, ETrackingEndpoint::ADJUST); });
}

void DeduZeraTracker::OnRestorePurchasesFinished(const RestoreOperation& operation)
{
    SetInterrupted(false);
    for (const RestoreOperation::Purchase& purchase : operation.purchases)
    {
        EventData data;
        data["pack"] = purchase.product.id;
        if (!purchase.shopItemData)
            TrackEvent("SHOP_PURCHASE_LOST", data, ETrackingEndpoint::AMPLITUDE);
        else if (purchase.operation.IsSuccessful())
            TrackEvent("SHOP_PURCHASE_RESTORED", data, ETrackingEndpoint::AMPLITUDE);
        else
            OnPurchaseFailed(*purchase.shopItemData, "restore", purchase.operation);
    }
}
