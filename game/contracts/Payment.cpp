#include "game/contracts/Payment.hpp"

#include "engine/base/Fields.hpp"

CostType Cost::GetType() const
{
    const bool hasPrice = price.IsValid() && price.amount > 0;
    if (!ingredients.empty())
        return hasPrice ? CostType::CurrencyAndIngredients : CostType::Ingredients;
    if (abstractReward.IsValid() && abstractReward.amount > 0)
        return CostType::CurrencyAndAbstractReward;
    if (hasPrice)
        return CostType::CurrencyAmount;
    if (purchaseId != PurchaseId::None)
        return CostType::PurchaseId;
    return isVideo ? CostType::Ad : CostType::Free;
}

RewardCollection Cost::GetGoods() const
{
    RewardCollection goods{{}, ingredients, {}};
    if (price.IsValid() && price.amount > 0)
        goods.currencyRewards = {price};
    if (abstractReward.IsValid() && abstractReward.amount > 0)
        goods.abstractRewards = {abstractReward};
    return goods;
}

void SellMissingGoodsRequest::Describe(Fields<SellMissingGoodsRequest>& fields)
{
    fields.Add<&SellMissingGoodsRequest::missing>("missing");
    fields.Add<&SellMissingGoodsRequest::price>("price");
}
