#include "game/playerdata/currencies/PlayerCurrencyService.hpp"

#include "game/config/Config.hpp"
#include "game/config/rows/ShopRows.hpp"
#include "game/config/settings/NewPlayerSettings.hpp"
#include "game/contracts/IPlayerDataService.hpp"
#include "game/playerdata/Missing.hpp"
#include "game/playerdata/record/ProgressionData.hpp"

void PlayerCurrencyService::Construct()
{
    _player->playerBegins.AddListener<&PlayerCurrencyService::GiveStartingCurrencies>(this);
    _events->Take<&PlayerCurrencyService::OnReward>(this);
}

std::int64_t PlayerCurrencyService::GetAmount(Currency currency) const
{
    return _record->currencies.Get(currency);
}

bool PlayerCurrencyService::CanAfford(const CurrencyAmount& price) const
{
    return !price.IsValid() || GetAmount(price.currency) >= price.amount;
}

std::vector<CurrencyAmount> PlayerCurrencyService::FindMissing(std::span<const CurrencyAmount> prices) const
{
    return ::FindMissing<&CurrencyAmount::currency>(SumUp<&CurrencyAmount::currency>(prices),
                                                    [this](Currency currency) { return GetAmount(currency); });
}

bool PlayerCurrencyService::Change(const CurrencyAmount& delta, const RewardChange& why)
{
    if (!delta.IsValid())
        return true;
    const std::int64_t previous = GetAmount(delta.currency);
    const std::int64_t now = SaturatingAdd(previous, delta.amount);
    if (now < 0)
        return false;
    _record->currencies[delta.currency] = now;
    _events->Raise(CurrencyChangedEvent{delta.currency, previous, now, why});
    return true;
}

bool PlayerCurrencyService::Spend(const CurrencyAmount& price, const RewardChange& why)
{
    return price.amount >= 0 && Change({price.currency, -price.amount}, why);
}

std::optional<std::int64_t> PlayerCurrencyService::GetHardCurrencyPrice(const CurrencyAmount& amount) const
{
    const CurrencyRow* const row = _config->currencies.Find(amount.currency);
    if (!row || row->hardCurrencyConversion <= 0)
        return {};
    return ToInteger64(std::ceil(static_cast<float>(amount.amount) / static_cast<float>(row->hardCurrencyConversion)));
}

void PlayerCurrencyService::GiveStartingCurrencies()
{
    for (const CurrencyAmount& amount : _config->newPlayerSettings.startingCurrencies)
        Change(amount, {.reason = RewardChangeReason::Initialization});
}

void PlayerCurrencyService::OnReward(const GetCurrencyRewardEvent& event)
{
    if (!event.isVisualsOnly)
        Change(event.currencyAmount, event.why);
}
