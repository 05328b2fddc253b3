// What the store module answers, and what it asks of the game.
#pragma once

#include "engine/base/Promise.hpp"
#include "engine/platform/phone/IAppStore.hpp"

// clang-format off
#define INITIALIZE_RESULTS(X) \
    X(SUCCESSFUL, 0) X(ALREADY_INITIALIZED, 1) X(ERROR_INVALID_INVENTORY, 2) X(ERROR_STORE_AUTH_REQUIRED, 3) \
    X(ERROR_PURCHASING_UNAVAILABLE, 4) X(ERROR_NO_PRODUCTS_AVAILABLE, 5) X(ERROR_APP_UNKNOWN, 6)
DEFINE_IDS(EInitializeResult, INITIALIZE_RESULTS);

#define PURCHASE_RESULTS(X) \
    X(SUCCESSFUL, 0) X(MODULE_IS_NOT_INITIALIZED, 1) X(MODULE_IS_BUSY, 2) X(ERROR_LOST_PURCHASE, 3) \
    X(ERROR_GAME_SPECIFIC, 4) X(STORE_ERROR_PURCHASING_UNAVAILABLE, 5) X(STORE_ERROR_EXISTING_PURCHASE_PENDING, 6) \
    X(STORE_ERROR_PRODUCT_UNAVAILABLE, 7) X(STORE_ERROR_SIGNATURE_INVALID, 8) X(STORE_ERROR_USER_CANCELLED, 9) \
    X(STORE_ERROR_PAYMENT_DECLINED, 10) X(STORE_ERROR_DUPLICATE_TRANSACTION, 11) X(STORE_ERROR_UNKNOWN, 12)
DEFINE_IDS(EPurchaseResult, PURCHASE_RESULTS);

#define RESTORE_RESULTS(X) \
    X(SUCCESSFUL, 0) X(MODULE_IS_NOT_INITIALIZED, 1) X(MODULE_IS_BUSY, 2) X(ERROR_SOME_PURCHASES_WERE_NOT_RESTORED, 3)
DEFINE_IDS(ERestoreResult, RESTORE_RESULTS);

#define RESUME_RESULTS(X) X(SUCCESSFUL, 0) X(MODULE_IS_NOT_INITIALIZED, 1) X(MODULE_IS_BUSY, 2)
DEFINE_IDS(EResumeResult, RESUME_RESULTS);
// clang-format on

// Something that the game sells and the store knows.
struct ShopItemData
{
    std::string gameItemId;
    std::string storeItemId;
    StoreProductType productType = StoreProductType::Consumable;
    std::int64_t price = 0; // in millionths of the currency
    std::string priceCurrencyCode;
    std::string priceString;     // ready for display
    std::int64_t pricePoint = 0; // of the catalogue, in millionths of a dollar
};

// Millionths as they are told to others. Divided, 39.99 stays what it is.
constexpr double ToMoney(std::int64_t millionths)
{
    return static_cast<double>(millionths) / 1e6;
}

// How a purchase ended.
struct PurchaseOperation
{
    PurchaseOperation(EPurchaseResult operationResult) : PurchaseOperation(operationResult, {}) {}
    PurchaseOperation(EPurchaseResult operationResult, const std::string& message)
        : result(operationResult), errorMessage(message.empty() ? std::string(NameOf(operationResult)) : message)
    {}
    bool IsSuccessful() const { return result == EPurchaseResult::SUCCESSFUL; }

    EPurchaseResult result;
    std::string errorMessage;
    // Whether it is told as news, and as money that came in. What is restored is neither.
    bool trackToAmplitude = false;
    bool trackToAdjust = false;
};

struct RestoreOperation
{
    struct Purchase
    {
        PurchaseOperation operation;
        StoreProduct product;
        std::optional<ShopItemData> shopItemData; // nothing for one that the game does not know
    };
    RestoreOperation(ERestoreResult operationResult) : result(operationResult) {}
    explicit RestoreOperation(std::vector<Purchase> restored);

    ERestoreResult result;
    std::vector<Purchase> purchases;
};

struct ResumeOperation
{
    struct Purchase
    {
        PurchaseOperation operation;
        ShopItemData shopItemData;
        std::string placement;
    };
    EResumeResult result = EResumeResult::SUCCESSFUL; // each purchase has its own
    std::vector<Purchase> purchases{};
};

// Hands over what was paid for.
class IPurchasePayoutHandler
{
public:
    virtual ~IPurchasePayoutHandler() = default;

    // SUCCESSFUL: the player has it, from now on or already by that very transaction. Anything else: he does not, and
    // the store will deliver it again.
    virtual PurchaseOperation HandlePurchasePayout(const std::string& gameItemId, const std::string& transactionId) = 0;
    // Settles once what he has is on the disk. Only then the store is told.
    virtual Promise<> WhenPayoutIsSaved() = 0;
    // Nothing was paid, and nothing will come of it.
    virtual void HandlePurchaseRefused(const std::string& gameItemId, EPurchaseResult why) = 0;
};
