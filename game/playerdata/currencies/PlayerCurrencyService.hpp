#pragma once

#include "engine/base/EventManager.hpp"
#include "game/contracts/IPlayerCurrencyService.hpp"

class Config;
class IPlayerDataService;
struct ProgressionData;

class PlayerCurrencyService : public IPlayerCurrencyService, public Owner
{
public:
    void Construct();

    std::int64_t GetAmount(Currency currency) const override;
    bool CanAfford(const CurrencyAmount& price) const override;
    std::vector<CurrencyAmount> FindMissing(std::span<const CurrencyAmount> prices) const override;
    bool Change(const CurrencyAmount& delta, const RewardChange& why) override;
    bool Spend(const CurrencyAmount& price, const RewardChange& why) override;
    std::optional<std::int64_t> GetHardCurrencyPrice(const CurrencyAmount& amount) const override;

private:
    void GiveStartingCurrencies();
    void OnReward(const GetCurrencyRewardEvent& event);

    Needed<IPlayerDataService> _player;
    Needed<ProgressionData> _record;
    Needed<const Config> _config;
    Needed<EventManager> _events;
};
