// What the ranch earns by itself, also while the game is closed: the buildings of the level that have a cash box, and
// gems beside them. All of it follows from the moment a box was emptied last, so nothing has to run for it.
#pragma once

#include "engine/base/BindableProperty.hpp"
#include "engine/base/DelayedCalls.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/base/Reasons.hpp"
#include "engine/base/Scope.hpp"
#include "game/contracts/Rewards.hpp"

#include <memory>
#include <optional>

class Config;
class IPlayerCurrencyService;
class ITimeProviderService;
struct BuildingsData;

// One cash box. The building that has it holds it; without it, its income goes on unseen.
struct CurrencyPassiveFarmingInfo
{
    std::string farmId; // the building's name
    BuildingId buildingId = BuildingId::None;
    Currency currency = Currency::None;
    std::optional<Vector2> position; // where its money flies from
    BindableProperty<std::int64_t> currentAmount;
    Signal<> collected;
};

class CurrencyPassiveFarmingService : public Owner
{
public:
    static constexpr const char* GemFarmId = "GemFarm";
    struct Settings
    {
        std::int64_t maxCurrencyAmount = 0;
        float incomePerMinute = 0;
    };

    void Construct();
    void OnApplication(ApplicationNotice notice);

    // Null if the building earns nothing at its level. It counts as long as somebody holds it.
    std::shared_ptr<CurrencyPassiveFarmingInfo> Open(BuildingId building, Vector2 position);
    // How much that box holds and earns, at the level its building has now.
    Settings GetSettings(const CurrencyPassiveFarmingInfo& farm) const;

    // Empties the box into the purse, so many times over. Returns what was paid; 0 if it is empty or not there.
    std::int64_t Collect(std::string_view farmId, RewardChangeReason reason, float multiplier = 1);
    // All boxes at once. Returns what was paid, each currency once.
    std::vector<CurrencyAmount> CollectAll(RewardChangeReason reason, float multiplier);
    // What they hold together at this moment.
    std::vector<CurrencyAmount> CountTotals();

    // While it lasts the boxes hold what they hold.
    Hold Pause(std::string why) { return _pauses.Add(std::move(why)); }

    // When the last of them is full; nothing if all are, or none ever will be.
    std::optional<DateTime> FindWhenAllAreFull() const;

private:
    static constexpr double UpdateCurrencyPassiveFarmingSecondsInterval = 2;

    using FarmRef = std::shared_ptr<CurrencyPassiveFarmingInfo>;

    void Update();
    std::int64_t CountEarned(const CurrencyPassiveFarmingInfo& farm) const;
    DateTime& GetStart(const CurrencyPassiveFarmingInfo& farm) const;
    std::vector<FarmRef> GetFarms() const;
    std::int64_t Empty(CurrencyPassiveFarmingInfo& farm, RewardChangeReason reason, float multiplier);

    Needed<BuildingsData> _record;
    Needed<const Config> _config;
    Needed<IPlayerCurrencyService> _currencies;
    Needed<ITimeProviderService> _calendar;
    Needed<DelayedCalls> _calls;
    Needed<EventManager> _events;
    std::vector<std::weak_ptr<CurrencyPassiveFarmingInfo>> _farms;
    std::shared_ptr<CurrencyPassiveFarmingInfo> _gems; // from the first building on
    DelayedCall _tick;
    Reasons<> _pauses;
};
