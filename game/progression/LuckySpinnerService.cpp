#include "game/progression/LuckySpinnerService.hpp"

#include "engine/base/Log.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/LootRows.hpp"
#include "game/config/settings/SpinnerSettings.hpp"
#include "game/playerdata/loot/LootService.hpp"
#include "game/playerdata/record/WorldData.hpp"
#include "game/playerdata/rewards/RewardService.hpp"

void LuckySpinnerService::Construct()
{
    _events->AddListener<&LuckySpinnerService::OnSpun>(this);
}

bool LuckySpinnerService::Begin(const std::string& spinner)
{
    _id = spinner;
    _spinsDone = 0;
    _prizes.clear();
    const Config& config = *_config;
    const LuckySpinnerRow* const row = config.luckySpinners.Find(spinner);
    for (int i = 0; row && i < config.spinnerSettings.spinnerTotalSpins; ++i)
        if (RewardCollection prize = _loot->Spin(*row); !prize.IsEmpty())
            _prizes.push_back(std::move(prize));
    if (_prizes.empty() || _loot->GetPossibleRewards(*row).currencyRewards.empty())
    {
        Log::Warning("The wheel {} does not turn: the balance has no money on it.", spinner);
        _prizes.clear();
        // Nobody waits for it any longer.
        if (_record->wonLuckySpinner == spinner)
            _record->wonLuckySpinner.clear();
    }
    return !_prizes.empty();
}

std::vector<Cost> LuckySpinnerService::GetWays() const
{
    if (_spinsDone >= std::ssize(_prizes))
        return {};
    if (_spinsDone == 0)
        return {Cost()};
    const CurrencyAmount& price = _config->spinnerSettings.spinnerCurrencyCost;
    if (!price.IsValid())
        return {{.isVideo = true}};
    return _spinsDone == 1 ? std::vector<Cost>{{.isVideo = true}, {.price = price}}
                           : std::vector<Cost>{{.price = price}};
}

Refusal LuckySpinnerService::Spin(const Cost& cost)
{
    const int spin = _spinsDone;
    const auto terms = [this, cost, spin] {
        Terms wanted{.cost = cost, .why = {RewardChangeReason::SpinSpinnerWithCurrency, _id}};
        if (cost.GetType() == CostType::Ad)
            wanted.why.details = "LuckySpinner";
        if (spin != _spinsDone || spin >= std::ssize(_prizes))
            wanted.refusal = {RefusalReason::NotThere};
        else
            wanted.pays = _prizes[static_cast<std::size_t>(spin)];
        return wanted;
    };
    return _payments->Pay(*this, terms, [this, spin](const Cost&) {
        _rewards->Give(_prizes[static_cast<std::size_t>(spin)], {RewardChangeReason::LuckySpinner, _id});
        _record->wonLuckySpinner.clear();
        _spinsDone = spin + 1;
        _events->Raise(SpunEvent{spin});
    });
}
