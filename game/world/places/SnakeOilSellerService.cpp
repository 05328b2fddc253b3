#include "game/world/places/SnakeOilSellerService.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Rounding.hpp"
#include "game/config/Config.hpp"
#include "game/config/rows/WorldRows.hpp"
#include "game/contracts/Experience.hpp"
#include "game/contracts/Popups.hpp"
#include "game/contracts/ResourcePopups.hpp"
#include "game/playerdata/record/Lists.hpp"
#include "game/playerdata/record/WorldData.hpp"
#include "game/playerdata/rewards/RewardService.hpp"
#include "game/progression/TollService.hpp"

const SnakeOilSellerRow* SnakeOilSellerService::FindSeller(const std::string& seller) const
{
    return _config->snakeOilSellers.Find(seller);
}

int SnakeOilSellerService::GetAmount(const SnakeOilSellerRow& row) const
{
    const auto base = static_cast<float>(row.baseAmount);
    const float amount = static_cast<float>(_experience->GetLevel()) * row.progressionGrowthMultiplier * base + base;
    return static_cast<int>(RoundHalfToEven(amount));
}

std::optional<DateTime> SnakeOilSellerService::FindReturn(const SnakeOilSellerRow& row) const
{
    return _tolls->FindEndOfRest(&AdventureData::snakeOilSellersCooldownFinishDate, row.id, row.cooldown);
}

bool SnakeOilSellerService::IsUsed(const std::string& seller) const
{
    return Contains(_record->snakeOilSellersUsed, seller);
}

RewardCollection SnakeOilSellerService::GetGoods(const SnakeOilSellerRow& row) const
{
    RewardCollection goods;
    if (row.currency != Currency::None)
        goods.currencyRewards = {{row.currency, GetAmount(row)}};
    if (row.itemId != ItemId::None)
        goods.itemRewards = {{row.itemId, GetAmount(row)}};
    return goods;
}

void SnakeOilSellerService::Trade(const SnakeOilSellerRow& row, std::function<void()> traded)
{
    const RewardCollection goods = GetGoods(row);
    Toll toll{.id = row.id,
              .popupId = row.adOrCurrencyPopupSettingsId,
              .videoText = "STR_TRADE",
              .cost = {.isVideo = true},
              .reason = RewardChangeReason::TradeSeller,
              .pays = goods};
    toll.isThere = [tolls = _tolls, record = _record, &row] {
        return !tolls->FindEndOfRest(&AdventureData::snakeOilSellersCooldownFinishDate, row.id, row.cooldown) &&
               !Contains(record->snakeOilSellersUsed, row.id);
    };
    _tolls->Ask(
        toll,
        [tolls = _tolls, record = _record, rewards = _rewards, &row, goods] {
            rewards->Give(goods, {RewardChangeReason::SnakeOilSeller, row.id});
            if (row.oneUse)
                AddOnce(record->snakeOilSellersUsed, row.id);
            else
                tolls->Rest(&AdventureData::snakeOilSellersCooldownFinishDate, row.id, row.cooldown);
        },
        [events = _events, goods, traded = std::move(traded)] {
            traded();
            events->Ask(OpenPopup(ResourcesClaimPopupPayload{goods}));
        });
}
