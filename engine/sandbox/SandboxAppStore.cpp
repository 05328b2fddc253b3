#include "engine/sandbox/SandboxAppStore.hpp"

#include "engine/base/Json.hpp"
#include "engine/base/Log.hpp"
#include "engine/platform/Device.hpp"
#include "engine/platform/Files.hpp"
#include "engine/platform/Guid.hpp"
#include "engine/sandbox/PhoneScript.hpp"

#include <cmath>

namespace
{
// "€ 1.99"
std::string ToPriceText(const std::string& sign, double price, char decimalMark)
{
    const auto cents = std::llround(price * 100);
    const std::string rest = std::to_string(100 + cents % 100).substr(1);
    return sign + " " + std::to_string(cents / 100) + decimalMark + rest;
}
} // namespace

void SandboxPayment::Describe(Fields<SandboxPayment>& fields)
{
    fields.Add<&SandboxPayment::transactionId>("transaction");
    fields.Add<&SandboxPayment::productId>("product");
    fields.Add<&SandboxPayment::dueUtc>("due");
    fields.Add<&SandboxPayment::isConfirmed>("isConfirmed");
}

SandboxAppStore::SandboxAppStore(std::filesystem::path books) : _file(std::move(books))
{
    Files::ReadNewest(_file, [this](const std::string& text) {
        Problems problems(_file.string());
        return FromJson(text, _payments = {}, problems);
    });
}

void SandboxAppStore::Construct()
{
    _settings = &_script->GetSettings();
}

void SandboxAppStore::Connect(std::vector<Wanted> products, IAppStoreListener& listener,
                              PhoneAnswer<StoreConnection> answer)
{
    std::erase_if(products, [this](const Wanted& wanted) { return !_settings->products.Contains(wanted.id); });
    _script->Answer(PhoneQuestion::Store,
                    [this, products = std::move(products), &listener, answer = std::move(answer)](PhoneReply reply) {
                        if (reply != PhoneReply::Yes)
                            return answer(reply == PhoneReply::NeverAgain ? StoreConnection::UnknownApplication
                                                                          : StoreConnection::PurchasingUnavailable);
                        {
                            const std::lock_guard lock(_mutex);
                            _products = products;
                            _listener = &listener;
                        }
                        DeliverAll(&SandboxAppStore::IsOpen);
                        _dispatcher->Dispatch([this] {
                            const std::lock_guard lock(_mutex);
                            for (const SandboxPayment& payment : _payments)
                                if (payment.dueUtc != DateTime())
                                    WaitForMoney(payment);
                        });
                        answer(products.empty() ? StoreConnection::NoProductsAvailable : StoreConnection::Ready);
                    });
}

// --- products

StoreProduct SandboxAppStore::MakeProduct(const Wanted& wanted) const
{
    const double price = _settings->products.Get(wanted.id).price;
    StoreProduct product;
    product.id = wanted.id;
    product.type = wanted.type;
    product.priceInMillionths = std::llround(price * 1e6);
    product.currencyCode = _settings->currency;
    product.priceText = ToPriceText(_settings->currencySign, price, _device->GetDecimalMark());
    return product;
}

std::optional<StoreProduct> SandboxAppStore::FindProduct(const std::string& id) const
{
    const std::lock_guard lock(_mutex);
    const auto found = std::ranges::find(_products, id, &Wanted::id);
    if (found == _products.end())
        return {};
    StoreProduct product = MakeProduct(*found);
    const auto paid = std::ranges::find_if(_payments, [&](const SandboxPayment& payment) {
        return payment.productId == id && payment.dueUtc == DateTime();
    });
    product.hasReceipt = found->type != StoreProductType::Consumable && paid != _payments.end();
    if (product.hasReceipt)
        product.transactionId = paid->transactionId;
    return product;
}

bool SandboxAppStore::IsOpen(const SandboxPayment& payment) const
{
    return !payment.isConfirmed && payment.dueUtc == DateTime();
}

bool SandboxAppStore::IsForGood(const SandboxPayment& payment) const
{
    const auto found = std::ranges::find(_products, payment.productId, &Wanted::id);
    return payment.dueUtc == DateTime() && found != _products.end() && found->type == StoreProductType::NonConsumable;
}

StoreProduct SandboxAppStore::MakeDelivery(const SandboxPayment& payment) const
{
    const auto found = std::ranges::find(_products, payment.productId, &Wanted::id);
    StoreProduct product = found == _products.end() ? StoreProduct{.id = payment.productId} : MakeProduct(*found);
    product.transactionId = payment.transactionId;
    product.hasReceipt = true;
    return product;
}

void SandboxAppStore::DeliverAll(bool (SandboxAppStore::*matches)(const SandboxPayment&) const)
{
    std::vector<StoreProduct> delivered;
    {
        const std::lock_guard lock(_mutex);
        for (const SandboxPayment& payment : _payments)
            if ((this->*matches)(payment))
                delivered.push_back(MakeDelivery(payment));
    }
    for (const StoreProduct& product : delivered)
        _listener->OnDelivered(product);
}

// --- buying

void SandboxAppStore::Buy(const std::string& productId)
{
    const auto product = FindProduct(productId);
    if (!product)
        return _listener ? Fail(productId, PurchaseFailure::ProductUnavailable) : void();
    bool isPending = false;
    {
        const std::lock_guard lock(_mutex);
        isPending = std::ranges::any_of(_payments, [&](const SandboxPayment& payment) {
            return payment.productId == productId && !payment.isConfirmed;
        });
    }
    if (isPending || product->hasReceipt)
        return Fail(productId,
                    isPending ? PurchaseFailure::ExistingPurchasePending : PurchaseFailure::DuplicateTransaction);
    _script->Answer(PhoneQuestion::Purchase, [this, productId](PhoneReply reply) { FinishPurchase(productId, reply); },
                    {_settings->products.Get(productId).title, product->priceText});
}

void SandboxAppStore::FinishPurchase(const std::string& productId, PhoneReply reply)
{
    if (reply != PhoneReply::Yes && reply != PhoneReply::Later)
        return Fail(productId, reply == PhoneReply::Declined ? PurchaseFailure::PaymentDeclined
                               : reply == PhoneReply::Failed ? PurchaseFailure::PurchasingUnavailable
                                                             : PurchaseFailure::UserCancelled);
    SandboxPayment payment{.transactionId = NewGuid(), .productId = productId, .dueUtc = {}};
    if (reply == PhoneReply::Later)
        payment.dueUtc = _clocks->GetUtc().AddSeconds(_settings->secondsUntilLatePayment);
    if (!Change([&](Payments& payments) { payments.push_back(payment); }))
        return Fail(productId, PurchaseFailure::PurchasingUnavailable);
    if (reply == PhoneReply::Yes)
        return _listener->OnDelivered(MakeDelivery(payment));
    Fail(productId, PurchaseFailure::ExistingPurchasePending);
    _dispatcher->Dispatch([this, payment] { WaitForMoney(payment); });
}

void SandboxAppStore::Fail(const std::string& productId, PurchaseFailure why)
{
    _listener->OnPurchaseFailed(productId, why, "sandbox");
}

void SandboxAppStore::WaitForMoney(const SandboxPayment& payment)
{
    const double seconds = (payment.dueUtc - _clocks->GetUtc()).GetSeconds();
    _calls->In(*this, Clock::Real, std::max(seconds, 0.0), [this, payment] {
        _script->Answer(PhoneQuestion::LatePayment,
                        [this, payment](PhoneReply reply) { FinishWaiting(payment, reply); });
    });
}

void SandboxAppStore::FinishWaiting(const SandboxPayment& payment, PhoneReply reply)
{
    const bool isPaid = reply == PhoneReply::Yes;
    const bool isEntered = Change([&](Payments& payments) {
        const auto entry = std::ranges::find(payments, payment.transactionId, &SandboxPayment::transactionId);
        if (entry == payments.end())
            return; // refused already: the game has connected twice
        if (isPaid)
            entry->dueUtc = {};
        else
            payments.erase(entry);
    });
    if (!isEntered)
        return;
    isPaid ? _listener->OnDelivered(MakeDelivery(payment)) : Fail(payment.productId, PurchaseFailure::PaymentDeclined);
}

void SandboxAppStore::Confirm(const std::string& transactionId)
{
    Change([&](Payments& payments) {
        for (SandboxPayment& payment : payments)
            payment.isConfirmed |= payment.transactionId == transactionId;
    });
}

void SandboxAppStore::RestorePurchases(PhoneAnswer<bool> answer)
{
    _script->Answer(PhoneQuestion::Restore, [this, answer = std::move(answer)](PhoneReply reply) {
        if (reply == PhoneReply::Yes && _listener)
            DeliverAll(&SandboxAppStore::IsForGood);
        answer(reply == PhoneReply::Yes);
    });
}

bool SandboxAppStore::Change(const std::function<void(Payments&)>& change)
{
    const std::lock_guard lock(_mutex);
    Payments payments = _payments;
    change(payments);
    if (const Failure failure = Files::Replace(_file, ToJson(payments, Dialect::Record, Layout::Indented)))
    {
        Log::Warning("The books of the sandbox's store are not kept: {}", *failure);
        return false;
    }
    _payments = std::move(payments);
    return true;
}
