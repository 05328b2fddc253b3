#include "game/shop/purchases/PurchaseService.hpp"

#include "engine/base/Faults.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Outcome.hpp"
#include "engine/platform/Device.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/ShopRows.hpp"
#include "game/contracts/IPlayerDataService.hpp"
#include "game/contracts/Purchases.hpp"
#include "game/contracts/ScreenMessages.hpp"
#include "game/core/start/GameLoader.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/playerdata/record/PlayerData.hpp"
#include "game/shop/store/ShopModule.hpp"

namespace
{
constexpr double SecondsBetweenSaves = 10; // while the device is full

const char* GetPlacementSuffix(PurchaseReason reason)
{
    switch (reason)
    {
    case PurchaseReason::Shop:
        return "_store";
    case PurchaseReason::Forced:
        return "_forced";
    case PurchaseReason::Shortcut:
        return "_shortcut";
    case PurchaseReason::Trial:
        return "_trial";
    case PurchaseReason::Stables:
        return "_stables";
    case PurchaseReason::Yard:
        return "_yard";
    case PurchaseReason::Inventory:
        return "_inventory";
    case PurchaseReason::Building:
        return "_building";
    default:
        return "";
    }
}

// Two decimals at most, and none that is 0 at the end.
std::string ToPriceText(std::int64_t millionths, char decimalMark)
{
    const std::int64_t cents = (millionths + 5000) / 10000;
    std::string decimals = std::to_string(100 + cents % 100).substr(1);
    decimals.erase(decimals.find_last_not_of('0') + 1);
    return std::to_string(cents / 100) + (decimals.empty() ? "" : decimalMark + decimals);
}

std::optional<PurchaseId> ToPurchaseId(const std::string& gameItemId)
{
    const auto id = FromName<PurchaseId>(gameItemId);
    return id && *id != PurchaseId::None && NameOf(*id) == gameItemId ? id : std::nullopt;
}
} // namespace

void PurchaseService::Initialize()
{
    _events->Take<&PurchaseService::OnStartPurchase>(this);
    _loader->AddStartStep([this] { return ResumePurchases(); });
    Connect().IgnoreErrors();
}

void PurchaseService::Dispose()
{
    _store->ForgetPayoutHandler();
}

Promise<> PurchaseService::Connect()
{
    const auto connected = _store->InitializeAsync(*this);
    const EInitializeResult result = co_await connected;
    if (!_store->IsInitialized())
        Log::Warning("The store is closed: {}", NameOf(result));
    _isInitialized.SetValue(true);
    HandOverOwed();
}

// --- products

const ShopItemData* PurchaseService::FindProduct(PurchaseId purchaseId) const
{
    const auto& items = _store->GetVerifiedItems();
    const auto found = std::ranges::find(items, NameOf(purchaseId), &ShopItemData::gameItemId);
    return found == items.end() ? nullptr : &*found;
}

std::string PurchaseService::GetPrice(PurchaseId purchaseId) const
{
    constexpr const char* NoBreakSpace = "\xC2\xA0";
    const ShopItemData* const product = FindProduct(purchaseId);
    if (!product)
        return "";
    for (const char* const known : {"USD", "GBP", "JPY", "EUR"})
        if (product->priceCurrencyCode == known)
            return product->priceString;
    return ToPriceText(product->price, _device->GetDecimalMark()) + NoBreakSpace + product->priceCurrencyCode;
}

std::string PurchaseService::GetPriceOrDots(PurchaseId purchaseId) const
{
    const std::string price = GetPrice(purchaseId);
    return price.empty() ? "…" : price;
}

// --- buying

void PurchaseService::OnStartPurchase(const StartPurchaseRequest& request)
{
    MakePurchase(request.purchaseId, request.purchaseType, request.id, request.purchaseReason);
}

void PurchaseService::MakePurchase(PurchaseId purchaseId, PurchaseType purchaseType, const std::string& placement,
                                   PurchaseReason purchaseReason)
{
    const ShopItemData* const product = FindProduct(purchaseId);
    if (!product)
    {
        Tell(*_events, {RefusalReason::NoStore, "TOAST_NO_STORE"});
        if (!_store->IsInitialized())
            Connect().IgnoreErrors(); // perhaps there is a network by now
    }
    else if (!_isBuying && !_store->IsBusy())
        Buy(*product, {purchaseId, purchaseType, placement}, placement + GetPlacementSuffix(purchaseReason))
            .IgnoreErrors();
}

// What it is for is on the disk before the store is asked.
Promise<> PurchaseService::Buy(ShopItemData product, PendingPurchaseData intent, std::string placement)
{
    _isBuying = true;
    ForgetIntent(intent.purchaseId);
    _purchases->pendingPurchases.push_back(intent);
    const auto saving = OutcomeOf(*this, _player->SaveToDevice());
    const Outcome<> saved = co_await saving;
    if (!saved.IsSuccessful())
    {
        _isBuying = false;
        ForgetIntent(intent.purchaseId);
        Tell(*_events, {RefusalReason::NoRoom, "TOAST_GAME_NOT_SAVED"});
        co_return;
    }
    const auto buying = OutcomeOf(*this, _store->PurchaseAsync(product, placement));
    const Outcome<PurchaseOperation> bought = co_await buying;
    const PurchaseOperation operation =
        bought.result.value_or(PurchaseOperation(EPurchaseResult::ERROR_GAME_SPECIFIC, bought.GetReason()));
    _isBuying = false;
    if (operation.IsSuccessful())
        co_return;
    if (operation.result == EPurchaseResult::STORE_ERROR_EXISTING_PURCHASE_PENDING)
    {
        _events->Ask(ShowToastMessageEvent{"TOAST_PAYMENT_AWAITED"});
        co_return;
    }
    Log::Info("{} was not bought: {}", product.gameItemId, operation.errorMessage);
    const bool isPaid = operation.result == EPurchaseResult::ERROR_GAME_SPECIFIC;
    if (!isPaid)
        ForgetIntent(intent.purchaseId);
    if (operation.result == EPurchaseResult::STORE_ERROR_DUPLICATE_TRANSACTION)
    {
        // He has it from another day, and this record does not know.
        const int before = _purchases->CountPurchases(intent.purchaseId);
        const auto restored = _store->RestorePurchasesAsync();
        co_await restored;
        if (_purchases->CountPurchases(intent.purchaseId) == before)
            _events->Ask(ShowToastMessageEvent{.key = "TOAST_OWNED_BY_STORE", .showDuration = 4});
    }
    else if (operation.result == EPurchaseResult::STORE_ERROR_PURCHASING_UNAVAILABLE || isPaid)
        Tell(*_events, {RefusalReason::NoStore, "TOAST_NO_STORE"});
}

void PurchaseService::HandlePurchaseRefused(const std::string& gameItemId, EPurchaseResult why)
{
    if (const auto purchaseId = ToPurchaseId(gameItemId))
        ForgetIntent(*purchaseId);
    _isRefusalUntold |= why != EPurchaseResult::STORE_ERROR_USER_CANCELLED; // he knows
    TellRefusal();
}

// He still waits for what he was promised.
void PurchaseService::TellRefusal()
{
    if (_isResumed && std::exchange(_isRefusalUntold, false))
        _events->Ask(ShowToastMessageEvent{.key = "TOAST_PAYMENT_REFUSED", .showDuration = 4});
}

// --- handing over

void PurchaseService::RegisterPurchaseTypePayoutHandler(PurchaseType type, PurchaseTypePayoutHandler handler)
{
    _handlers.emplace(type, std::move(handler));
}

std::optional<PendingPurchaseData> PurchaseService::FindIntent(PurchaseId purchaseId) const
{
    const auto& intents = _purchases->pendingPurchases;
    const auto found = std::ranges::find(intents, purchaseId, &PendingPurchaseData::purchaseId);
    if (found != intents.end())
        return *found;

    const Config& config = *_config;
    for (const OfferRow& offer : config.offers)
        if (offer.purchaseId == purchaseId)
            return PendingPurchaseData{purchaseId, PurchaseType::OldOffer, std::string(NameOf(offer.offerId))};
    const auto isPrice = [&](const std::string& costId) {
        const CostRow* const cost = config.costs.Find(costId);
        return cost && cost->purchaseId == purchaseId;
    };
    for (const CurrencyPackRow& pack : config.currencyPacks)
        if (isPrice(pack.costId))
            return PendingPurchaseData{purchaseId, PurchaseType::ShopCurrencyPack, pack.id};
    for (const ShopOfferRow& offer : config.shopOffers)
        if (isPrice(offer.costId))
            return PendingPurchaseData{purchaseId, PurchaseType::ShopOffer, offer.id};
    return {};
}

void PurchaseService::ForgetIntent(PurchaseId purchaseId) const
{
    std::erase_if(_purchases->pendingPurchases,
                  [purchaseId](const PendingPurchaseData& intent) { return intent.purchaseId == purchaseId; });
}

PurchaseOperation PurchaseService::HandlePurchasePayout(const std::string& gameItemId, const std::string& transactionId)
{
    const auto fail = [](const std::string& message) {
        return PurchaseOperation(EPurchaseResult::ERROR_GAME_SPECIFIC, message);
    };
    const auto purchaseId = ToPurchaseId(gameItemId);
    if (!purchaseId)
        return fail("Can't recognize PurchaseId with id: '" + gameItemId + "'");
    if (Contains(_purchases->paidTransactions, transactionId))
        return EPurchaseResult::SUCCESSFUL; // it was only not confirmed yet
    const ShopItemData* const product = FindProduct(*purchaseId);
    const bool isForGood = product && product->productType == StoreProductType::NonConsumable;
    if (isForGood && _purchases->CountPurchases(*purchaseId) > 0)
    {
        AddOnce(_purchases->paidTransactions, transactionId);
        ForgetIntent(*purchaseId);
        return EPurchaseResult::SUCCESSFUL; // restored, and his already
    }
    const auto intent = FindIntent(*purchaseId);
    if (!intent)
        return fail("No PendingPurchaseData for PurchaseId: '" + gameItemId + "'");
    if (!HasPurchaseTypePayoutHandler(intent->purchaseType))
        return fail("No payout handler for PurchaseType '" + std::string(NameOf(intent->purchaseType)) + "'");
    HandOver(*purchaseId, *intent, transactionId);

    PurchaseOperation operation = EPurchaseResult::SUCCESSFUL;
    operation.trackToAmplitude = operation.trackToAdjust = true;
    return operation;
}

// All of it, or nothing and a throw.
void PurchaseService::HandOver(PurchaseId purchaseId, const PendingPurchaseData& intent,
                               const std::string& transactionId)
{
    PlayerData& record = *_record;
    PlayerData before = record;
    _events->TogetherOrNot(
        [&] {
            if (!_handlers.at(intent.purchaseType)(intent.id, purchaseId))
                throw std::runtime_error(intent.id + " gives nothing for " + std::string(NameOf(purchaseId)));
            PurchaseData& purchases = *_purchases;
            const ShopItemData* const product = FindProduct(purchaseId);
            const std::string name(NameOf(purchaseId));
            if (product && product->productType == StoreProductType::NonConsumable)
                AddOnce(purchases.nonConsumablePurchases, name);
            else
                ++purchases.consumablePurchases[name];
            AddOnce(purchases.paidTransactions, transactionId);
            purchases.paidProducts[transactionId] = purchaseId;
            purchases.owedProducts.Erase(transactionId);
            ForgetIntent(purchaseId);
            _events->Raise(PurchaseCompletedEvent{purchaseId});
        },
        [&] { record = std::move(before); });
}

Promise<> PurchaseService::WhenPayoutIsSaved()
{
    for (;;)
    {
        const auto saving = OutcomeOf(*this, _player->SaveToDevice());
        const Outcome<> saved = co_await saving;
        if (saved.IsSuccessful())
            co_return;
        // The player has been told that his device is full.
        const Promise<> pause = _calls->Wait(Clock::Real, SecondsBetweenSaves);
        co_await pause;
    }
}

Promise<> PurchaseService::ResumePurchases()
{
    const auto resumed = _store->ResumePurchasesAsync();
    co_await resumed;
    _isResumed = true;
    HandOverOwed();
    TellRefusal();
}

// The store has long been told, and does not deliver it again. Only it knows what is for good.
void PurchaseService::HandOverOwed()
{
    if (!_isResumed || !_store->IsInitialized())
        return;
    for (const auto& [transactionId, purchaseId] : OrderedMap(_purchases->owedProducts))
        Guarded([&] {
            if (HandlePurchasePayout(std::string(NameOf(purchaseId)), transactionId).IsSuccessful())
                _purchases->owedProducts.Erase(transactionId);
        });
}
