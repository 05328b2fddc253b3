#include "game/shop/store/ShopModule.hpp"

#include "engine/base/Log.hpp"
#include "engine/base/Outcome.hpp"
#include "game/shop/store/DeduZeraTracker.hpp"
#include "game/shop/store/ShopInventory.hpp"

#include <algorithm>

namespace
{
constexpr StoreNumber OurStore = StoreNumber::GooglePlay; // on desktops, too
// A store that says nothing keeps the player no longer. What it delivers afterwards is his all the same. The time in
// its own dialog, while the game is in the background, does not count.
constexpr double LongestPurchase = 45;
constexpr double LongestRestore = 30;

EInitializeResult ToInitializeResult(StoreConnection connection)
{
    switch (connection)
    {
    case StoreConnection::Ready:
        return EInitializeResult::SUCCESSFUL;
    case StoreConnection::PurchasingUnavailable:
        return EInitializeResult::ERROR_PURCHASING_UNAVAILABLE;
    case StoreConnection::NoProductsAvailable:
        return EInitializeResult::ERROR_NO_PRODUCTS_AVAILABLE;
    case StoreConnection::UnknownApplication:
        return EInitializeResult::ERROR_APP_UNKNOWN;
    case StoreConnection::LoginRequired:
        return EInitializeResult::ERROR_STORE_AUTH_REQUIRED;
    }
    throw std::out_of_range("StoreConnection somehow has an unhandled value of " +
                            std::to_string(static_cast<int>(connection)));
}

// In the store's own order.
EPurchaseResult ToPurchaseResult(PurchaseFailure why)
{
    return static_cast<EPurchaseResult>(static_cast<int>(EPurchaseResult::STORE_ERROR_PURCHASING_UNAVAILABLE) +
                                        static_cast<int>(why));
}

// The money may still come.
bool IsOpen(EPurchaseResult result)
{
    return result == EPurchaseResult::STORE_ERROR_EXISTING_PURCHASE_PENDING;
}
} // namespace

void ShopModule::Construct()
{
    _inventory = &_assets->Get<ShopInventory>();
    _pending.emplace(*_preferences);
}

Promise<EInitializeResult> ShopModule::InitializeAsync(IPurchasePayoutHandler& purchasePayoutHandler)
{
    _handler = &purchasePayoutHandler;
    if (_isInitialized)
        co_return EInitializeResult::ALREADY_INITIALIZED;
    std::vector<IAppStore::Wanted> wanted;
    for (const ShopInventoryItemData& item : _inventory->items)
        if (const std::string id = item.GetStoreItemId(OurStore);
            !id.empty() && std::ranges::find(wanted, id, &IAppStore::Wanted::id) == wanted.end())
            wanted.push_back({id, item.productType});
    const auto connected = AskPhone<StoreConnection>(
        *_dispatcher, [&](PhoneAnswer<StoreConnection> answer) { _store->Connect(wanted, *this, std::move(answer)); });
    const EInitializeResult result = ToInitializeResult(co_await connected);
    if (result != EInitializeResult::SUCCESSFUL)
        co_return result;

    _verifiedItems.clear();
    for (const ShopInventoryItemData& item : _inventory->items)
        if (const auto product = _store->FindProduct(item.GetStoreItemId(OurStore)))
            _verifiedItems.push_back({.gameItemId = item.gameItemId,
                                      .storeItemId = product->id,
                                      .productType = item.productType,
                                      .price = product->priceInMillionths,
                                      .priceCurrencyCode = product->currencyCode,
                                      .priceString = product->priceText,
                                      .pricePoint = item.GetPriceInMillionths().value_or(0)});
    if (_verifiedItems.empty())
        co_return EInitializeResult::ERROR_NO_PRODUCTS_AVAILABLE;
    _isInitialized = true;
    if (_isResumed)
        PayOutWaiting(); // the store took its time
    co_return EInitializeResult::SUCCESSFUL;
}

void ShopModule::SetBusy(bool isBusy)
{
    _isBusy = isBusy;
    onBusy.Notify(isBusy);
}

std::optional<PurchaseOperation> ShopModule::GetRefusal() const
{
    if (!_isInitialized)
        return EPurchaseResult::MODULE_IS_NOT_INITIALIZED;
    if (_isBusy)
        return EPurchaseResult::MODULE_IS_BUSY;
    return {};
}

// --- a purchase

Promise<PurchaseOperation> ShopModule::PurchaseAsync(ShopItemData item, std::string placement)
{
    if (const auto refusal = GetRefusal())
        co_return *refusal;
    _isResumed = true; // whoever buys can see what he gets
    if (!_pending->Add({item.gameItemId, item.storeItemId, placement}))
        co_return PurchaseOperation(EPurchaseResult::ERROR_GAME_SPECIFIC, "The purchase could not be noted.");
    SetBusy(true);
    _tracker->OnPurchaseStarted(item, placement);
    const Promise<StoreAnswer> awaited;
    _awaited = awaited;
    _awaitedProduct = item.storeItemId;
    DelayedCall limit = _calls->In(*this, Clock::Frame, LongestPurchase, [this, id = item.storeItemId] {
        AnswerPurchase(id, {EPurchaseResult::STORE_ERROR_EXISTING_PURCHASE_PENDING, {}, "The store says nothing."});
    });
    _store->Buy(item.storeItemId);
    const StoreAnswer answer = co_await awaited;
    limit.Cancel();

    PurchaseOperation operation(answer.result, std::string(NameOf(answer.result)) + "\nStore Error: " + answer.message);
    if (answer.result == EPurchaseResult::SUCCESSFUL)
        operation = PayOut(answer.product);
    else if (!IsOpen(answer.result))
        _pending->Remove(item.storeItemId);
    SetBusy(false);
    if (IsOpen(operation.result))
        _tracker->OnPurchaseAwaited(); // how it ended is told when it has
    else
        _tracker->OnPurchaseFinished(item, placement, operation);
    co_return operation;
}

bool ShopModule::AnswerPurchase(const std::string& productId, const StoreAnswer& answer)
{
    if (productId.empty() || productId != _awaitedProduct)
        return false;
    _awaitedProduct.clear();
    const auto awaited = _awaited;
    awaited.Resolve(answer);
    return true;
}

void ShopModule::OnPurchaseFailed(const std::string& productId, PurchaseFailure why, const std::string& message)
{
    _dispatcher->Dispatch([this, productId, answer = StoreAnswer{ToPurchaseResult(why), {}, message}] {
        ReceiveFailure(productId, answer);
    });
}

// A payment that was awaited may be refused days later.
void ShopModule::ReceiveFailure(const std::string& productId, const StoreAnswer& answer)
{
    if (AnswerPurchase(productId, answer) || IsOpen(answer.result))
        return;
    const PendingPurchase* const purchase = _pending->Find(productId);
    if (!purchase)
        return;
    const std::string gameItemId = purchase->gameItemId;
    if (const ShopItemData* const item = FindItem(productId))
        _tracker->OnLatePurchaseFinished(*item, purchase->placement, {answer.result, answer.message});
    _pending->Remove(productId);
    if (_handler)
        _handler->HandlePurchaseRefused(gameItemId, answer.result);
}

// --- deliveries

void ShopModule::OnDelivered(const StoreProduct& product)
{
    _dispatcher->Dispatch([this, product] { Receive(product); });
}

void ShopModule::Receive(const StoreProduct& product)
{
    if (AnswerPurchase(product.id, {.product = product}))
        return;
    if (_restoring && product.type == StoreProductType::NonConsumable)
        return _restoring->push_back(product);
    _delivered.push_back(product);
    if (_isResumed && _isInitialized)
        PayOutWaiting();
}

// Several items may be one product in the store: the one that was bought last counts.
const ShopItemData* ShopModule::FindItem(const std::string& storeItemId) const
{
    const PendingPurchase* const purchase = _pending->Find(storeItemId);
    const auto begun = std::ranges::find_if(_verifiedItems, [&](const ShopItemData& item) {
        return purchase && item.storeItemId == storeItemId && item.gameItemId == purchase->gameItemId;
    });
    const auto found = begun != _verifiedItems.end()
                           ? begun
                           : std::ranges::find(_verifiedItems, storeItemId, &ShopItemData::storeItemId);
    return found == _verifiedItems.end() ? nullptr : &*found;
}

std::string ShopModule::GetPlacement(const std::string& storeItemId) const
{
    const PendingPurchase* const purchase = _pending->Find(storeItemId);
    return purchase ? purchase->placement : "restore";
}

PurchaseOperation ShopModule::PayOut(const StoreProduct& product)
{
    const ShopItemData* const item = FindItem(product.id);
    if (!item)
        return {EPurchaseResult::ERROR_LOST_PURCHASE, "Lost purchase found! Id: " + product.id};
    if (!_handler)
        return {EPurchaseResult::ERROR_GAME_SPECIFIC, "Nobody hands over " + item->gameItemId + "."};
    PurchaseOperation operation = EPurchaseResult::ERROR_GAME_SPECIFIC;
    try
    {
        operation = _handler->HandlePurchasePayout(item->gameItemId, product.transactionId);
    }
    catch (const std::exception& error)
    {
        operation.errorMessage = error.what();
    }
    if (!operation.IsSuccessful())
    {
        Log::Error("{} was paid and not handed over: {}", item->gameItemId, operation.errorMessage);
        return operation;
    }
    _handler->WhenPayoutIsSaved()
        .Then(*this,
              [this, product] {
                  _pending->Remove(product.id);
                  _store->Confirm(product.transactionId);
              })
        .IgnoreErrors();
    return operation;
}

ResumeOperation ShopModule::PayOutWaiting()
{
    ResumeOperation resumed;
    for (const StoreProduct& product : std::exchange(_delivered, {}))
    {
        const std::string placement = GetPlacement(product.id);
        const PurchaseOperation operation = PayOut(product);
        const ShopItemData* const item = FindItem(product.id);
        if (!item)
        {
            Log::Error("{}", operation.errorMessage);
            continue;
        }
        resumed.purchases.push_back({operation, *item, placement});
        // What the player had already is no news.
        if (operation.trackToAmplitude || !operation.IsSuccessful())
            _tracker->OnLatePurchaseFinished(*item, placement, operation);
    }
    return resumed;
}

Promise<ResumeOperation> ShopModule::ResumePurchasesAsync()
{
    _isResumed = true;
    if (!_isInitialized || _isBusy)
        co_return ResumeOperation{_isBusy ? EResumeResult::MODULE_IS_BUSY : EResumeResult::MODULE_IS_NOT_INITIALIZED};
    SetBusy(true);
    const ResumeOperation resumed = PayOutWaiting();
    SetBusy(false);
    co_return resumed;
}

Promise<RestoreOperation> ShopModule::RestorePurchasesAsync()
{
    if (const auto refusal = GetRefusal())
        co_return RestoreOperation(_isBusy ? ERestoreResult::MODULE_IS_BUSY
                                           : ERestoreResult::MODULE_IS_NOT_INITIALIZED);
    SetBusy(true);
    _tracker->OnRestorePurchasesStarted();
    _restoring.emplace();
    const auto answered =
        AskPhone<bool>(*_dispatcher, [this](PhoneAnswer<bool> answer) { _store->RestorePurchases(std::move(answer)); });
    const auto limited =
        OutcomeOf(*this, _calls->Within(Clock::Real, LongestRestore, answered.Then(*this, [](bool) {})));
    const Outcome<> told = co_await limited;
    if (!told.IsSuccessful())
        Log::Warning("What the store holds receipts for is restored without its word: {}", told.GetReason());
    std::vector<StoreProduct> products = *std::exchange(_restoring, {});
    for (const ShopItemData& item : _verifiedItems)
        if (const auto product = _store->FindProduct(item.storeItemId);
            product && product->hasReceipt && item.productType == StoreProductType::NonConsumable &&
            std::ranges::find(products, product->id, &StoreProduct::id) == products.end())
            products.push_back(*product);

    std::vector<RestoreOperation::Purchase> restored;
    for (const StoreProduct& product : products)
    {
        const ShopItemData* const item = FindItem(product.id);
        restored.push_back({PayOut(product), product, item ? std::optional(*item) : std::nullopt});
    }
    const RestoreOperation operation(std::move(restored));
    SetBusy(false);
    _tracker->OnRestorePurchasesFinished(operation);
    co_return operation;
}
