// A game in a folder that sells gems for play money, from one start to the next: its record, its preferences, and the
// store's books.
#pragma once

#include "engine/platform/Preferences.hpp"
#include "engine/sandbox/PhoneScript.hpp"
#include "engine/sandbox/SandboxAppStore.hpp"
#include "engine/video/Videos.hpp"
#include "game/core/start/GameLoader.hpp"
#include "game/shop/ShopTypes.hpp"
#include "game/shop/purchases/PurchaseService.hpp"
#include "game/shop/store/DeduZeraTracker.hpp"
#include "game/shop/store/ShopModule.hpp"
#include "tests/support/ByHand.hpp"
#include "tests/support/SavedGame.hpp"
#include "tests/support/TestConfig.hpp"

// Its prices may be in any money.
class StoreAbroad : public SandboxAppStore
{
public:
    using SandboxAppStore::SandboxAppStore;

    std::optional<StoreProduct> FindProduct(const std::string& id) const override
    {
        auto product = SandboxAppStore::FindProduct(id);
        if (product && !currency.empty())
        {
            product->currencyCode = currency;
            product->priceInMillionths = price;
        }
        return product;
    }

    std::string currency;
    std::int64_t price = 0;
};

class DeviceAbroad : public DesktopDevice
{
public:
    DeviceAbroad() : DesktopDevice({"Test", "1.0"}) {}
    char GetDecimalMark() const override { return decimalMark; }

    char decimalMark = '.';
};

class StoreRun
{
public:
    static constexpr std::int64_t GemsInAPack = 80;

    explicit StoreRun(const std::filesystem::path& folder)
        : game(folder), _preferences(folder / "preferences.json"), _books(folder / "store.json"), store(_books)
    {}
    ~StoreRun() { purchases.Dispose(); }

    // False if the record could not be loaded.
    bool Start()
    {
        if (!game.Start())
            return false;
        MainThread& main = game.main;
        EventManager& events = game.scope->Get<EventManager>();
        AddPhoneSettings(_classes);
        AddShopTypes(_classes);
        _preferences.Take(main.worker);
        script.Take(_assets, main.calls, main.worker);
        script.SetReaction("Purchase=Yes");
        store.Take(script, device, main.clocks, main.calls, main.dispatcher);
        tracker.Take(_preferences, events, _trackers, main.calls);
        module.Take(_assets, _preferences, store, main.dispatcher, main.calls, tracker);
        purchases.Take(module, game.Record(), game.Record().GetPlayerData(), GetPurchases(), TestConfig::GetBalance(),
                       _loader, main.calls, device, events);
        purchases.RegisterPurchaseTypePayoutHandler(PurchaseType::ShopCurrencyPack,
                                                    [this](const std::string&, PurchaseId) {
                                                        GetGems() += GemsInAPack;
                                                        return handsOver;
                                                    });
        purchases.Initialize();
        Settle();
        return true;
    }
    void Resume()
    {
        game.main.Await(purchases.ResumePurchases());
        Settle();
    }
    // Until all that was asked for is done.
    void Settle() { game.main.Await(game.main.calls.Wait(Clock::Real, 1)); }

    void Buy(PurchaseId purchase = PurchaseId::GemsPack1)
    {
        purchases.MakePurchase(purchase, PurchaseType::ShopCurrencyPack, "Gems1", PurchaseReason::Shop);
    }
    std::int64_t& GetGems() { return game.Record().GetPlayerData().progressionData.currencies[Currency::HardCurrency]; }
    PurchaseData& GetPurchases() { return game.Record().GetPlayerData().purchaseData; }

    // What the store took money for, and of that what it still delivers.
    std::int64_t CountPaid() const { return Count("\"product\""); }
    std::int64_t CountOpen() const { return Count("\"isConfirmed\": false"); }

    SavedGame game;
    bool handsOver = true;

private:
    std::int64_t Count(std::string_view what) const
    {
        const std::string text = Files::Read(_books).content;
        std::int64_t count = 0;
        for (std::size_t at = text.find(what); at != text.npos; at = text.find(what, at + 1))
            ++count;
        return count;
    }

    ByHand<Preferences> _preferences;
    const std::filesystem::path _books;
    ClassRegistry _classes;
    Videos _videos{SOURCE_FOLDER "/content/video"};
    SettingsAssets _assets{SOURCE_FOLDER "/content/settings", FieldContext(_classes)};
    GameLoader _loader;
    TrackerList _trackers;

public:
    ByHand<DeduZeraTracker> tracker;
    ByHand<PhoneScript> script;
    ByHand<StoreAbroad> store;
    DeviceAbroad device;
    ByHand<ShopModule> module;
    ByHand<PurchaseService> purchases;
};
