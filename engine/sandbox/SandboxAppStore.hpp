// A store for play money. It keeps books of its own, as a store's server would: what was paid is delivered at every
// start until the game confirms it, whatever happens to the game's own files.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/MainThreadDispatcher.hpp"
#include "engine/platform/phone/IAppStore.hpp"

#include <filesystem>
#include <mutex>

class IDevice;
class PhoneScript;
struct PhoneSettings;
enum class PhoneReply;

// An entry of the books.
struct SandboxPayment
{
    std::string transactionId;
    std::string productId;
    DateTime dueUtc; // the money comes then; the zero moment: it is here
    bool isConfirmed = false;

    static void Describe(Fields<SandboxPayment>& fields);
};

class SandboxAppStore : public IAppStore, public Owner
{
public:
    explicit SandboxAppStore(std::filesystem::path books);
    void Construct();

    void Connect(std::vector<Wanted> products, IAppStoreListener& listener,
                 PhoneAnswer<StoreConnection> answer) override;
    std::optional<StoreProduct> FindProduct(const std::string& id) const override;
    void Buy(const std::string& productId) override;
    void Confirm(const std::string& transactionId) override;
    void RestorePurchases(PhoneAnswer<bool> answer) override;

private:
    using Payments = std::vector<SandboxPayment>;

    StoreProduct MakeProduct(const Wanted& wanted) const;
    StoreProduct MakeDelivery(const SandboxPayment& payment) const;
    // What was paid for and matches, delivered once more.
    void DeliverAll(bool (SandboxAppStore::*matches)(const SandboxPayment&) const);
    bool IsOpen(const SandboxPayment& payment) const;
    bool IsForGood(const SandboxPayment& payment) const;

    void FinishPurchase(const std::string& productId, PhoneReply reply);
    void Fail(const std::string& productId, PurchaseFailure why);
    // Money that is still to come, in this run or a later one.
    void WaitForMoney(const SandboxPayment& payment);
    void FinishWaiting(const SandboxPayment& payment, PhoneReply reply);
    // False, and nothing has changed, if the books could not be written.
    bool Change(const std::function<void(Payments&)>& change);

    const std::filesystem::path _file;
    mutable std::mutex _mutex; // answers come from any thread
    Payments _payments;
    std::vector<Wanted> _products;
    IAppStoreListener* _listener = nullptr;

    Needed<PhoneScript> _script;
    Needed<const IDevice> _device;
    const PhoneSettings* _settings = nullptr;
    Needed<const Clocks> _clocks;
    Needed<DelayedCalls> _calls;
    Needed<MainThreadDispatcher> _dispatcher;
};
