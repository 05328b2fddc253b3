// The phone's store for real money. What was paid for is delivered until it is confirmed, if need be at the next start:
// confirm only what the player has got.
#pragma once

#include "engine/base/EnumNames.hpp"
#include "engine/platform/phone/PhoneAnswer.hpp"

#include <cstdint>
#include <vector>

DEFINE_ENUM(StoreProductType, Consumable, NonConsumable, Subscription);

struct StoreProduct
{
    std::string id;
    StoreProductType type = StoreProductType::Consumable;
    std::string priceText{}; // ready for display: "2,49 €"
    std::int64_t priceInMillionths = 0;
    std::string currencyCode{}; // ISO 4217
    std::string transactionId{};
    bool hasReceipt = false; // it was bought and still counts
};

enum class StoreConnection
{
    Ready,
    PurchasingUnavailable,
    NoProductsAvailable,
    UnknownApplication,
    LoginRequired
};

enum class PurchaseFailure
{
    PurchasingUnavailable,
    ExistingPurchasePending,
    ProductUnavailable,
    SignatureInvalid,
    UserCancelled,
    PaymentDeclined,
    DuplicateTransaction,
    Unknown
};

// Called from any thread.
class IAppStoreListener
{
public:
    virtual ~IAppStoreListener() = default;
    // Also for purchases of earlier runs, and for restored ones.
    virtual void OnDelivered(const StoreProduct& product) = 0;
    virtual void OnPurchaseFailed(const std::string& productId, PurchaseFailure why, const std::string& message) = 0;
};

class IAppStore
{
public:
    struct Wanted
    {
        std::string id;
        StoreProductType type;
    };

    virtual ~IAppStore() = default;
    // The listener outlives the store. Deliveries may come before the answer.
    virtual void Connect(std::vector<Wanted> products, IAppStoreListener& listener,
                         PhoneAnswer<StoreConnection> answer) = 0;

    // Nothing for a product that the store does not sell, or before it is connected.
    virtual std::optional<StoreProduct> FindProduct(const std::string& id) const = 0;
    virtual void Buy(const std::string& productId) = 0;
    // It was handed over to the player, and is not delivered again.
    virtual void Confirm(const std::string& transactionId) = 0;
    // Delivers again what does not run out, then answers.
    virtual void RestorePurchases(PhoneAnswer<bool> answer) = 0;
};
