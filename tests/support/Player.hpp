// A new player with all he can own, as the game composes it, and what is said about it:
//
//     Player player;
//     player.Get<RewardService>().Give({{{Currency::Coins, 100}}, {}, {}}, {});
//     player.Hear<CurrencyChangedEvent>([&](const auto& event) { … });
#pragma once

#include "engine/base/Scope.hpp"
#include "game/contracts/IPlayerDataService.hpp"
#include "game/contracts/IRewardedVideos.hpp"
#include "game/contracts/ScreenMessages.hpp"
#include "game/playerdata/BelongingsServices.hpp"
#include "game/playerdata/currencies/PlayerCurrencyService.hpp"
#include "game/playerdata/equipment/EquipmentService.hpp"
#include "game/playerdata/items/ItemUpgradesService.hpp"
#include "game/playerdata/items/ItemUseService.hpp"
#include "game/playerdata/payment/PaymentService.hpp"
#include "game/playerdata/record/PlayerData.hpp"
#include "game/playerdata/rewards/RewardService.hpp"
#include "game/playerdata/saddlebag/SaddlebagService.hpp"
#include "tests/support/TestConfig.hpp"

class TestRecord : public IPlayerDataService
{
public:
    PlayerData& GetPlayerData() override { return data; }
    bool IsPlayerDataInitialized() const override { return true; }
    void SaveLocal() override { ++savedLocal; }
    Promise<> SaveToDevice() override
    {
        ++savedLocal;
        return isDeviceFull ? Promise<>::Rejected("the device is full") : Promise<>::Resolved();
    }
    bool SaveLocalNow() override { return ++savedLocal; }
    void SaveRemote() override { ++savedRemote; }

    PlayerData data;
    bool isDeviceFull = false;
    int savedLocal = 0;
    int savedRemote = 0;
};

// Videos that end as the test says: videos.EndWatched(), videos.video.ended.Resolve().
struct TestVideos : IRewardedVideos
{
    bool IsAvailable() const override { return isAvailable; }
    std::optional<RewardedVideo> Show(const std::string& newPlacement, const RewardCollection&) override
    {
        placement = newPlacement;
        return isAvailable ? std::optional(video = RewardedVideo()) : std::nullopt;
    }
    void EndWatched()
    {
        video.ended.Resolve();
        video.earned.Resolve();
    }
    void BreakOff()
    {
        video.ended.Reject("the advert broke off");
        video.earned.Reject("the advert broke off");
    }

    bool isAvailable = true;
    std::string placement;
    RewardedVideo video;
};

class Player : public Owner
{
public:
    Player() : Player(std::make_shared<TestConfig>()) {}
    explicit Player(ConfigTables tables) : Player(std::make_shared<TestConfig>(std::move(tables))) {}

    template <class T>
    T& Get() const
    {
        return _scope.Get<T>();
    }
    // For what is above the services, such as a level.
    Scope& GetScope() { return _scope; }
    template <class Event>
    void Hear(std::function<void(const Event&)> call)
    {
        Get<EventManager>().Listen<Event>(*this, std::move(call));
    }
    // Does what is asked for, in place of who would in the game.
    template <class Request>
    void Take(std::function<void(const Request&)> call)
    {
        Get<EventManager>().TakeFor<Request>(*this, std::move(call));
    }
    void NextFrame() { _scope.Tick(); }

    PlayerData& Record() { return Get<TestRecord>().data; }
    ItemsService& Items() { return Get<ItemsService>(); }
    std::int64_t Coins() { return Get<IPlayerCurrencyService>().GetAmount(Currency::Coins); }
    void SetCoins(std::int64_t coins) { Record().progressionData.currencies[Currency::Coins] = coins; }

private:
    explicit Player(std::shared_ptr<TestConfig> config)
    {
        _scope.Keep<TestConfig, IConfigService>(std::move(config));
        _scope.Bind<EventManager>();
        _scope.Bind<TestRecord, IPlayerDataService>();
        _scope.Bind<TestVideos, IRewardedVideos>();
        BindBelongings(_scope);
        _scope.Compose();
        Take<ShowToastMessageEvent>([](const auto&) {}); // until a test wants to read them
        Get<IPlayerDataService>().playerBegins.Notify();
    }

    Scope _scope;
};
