// How the player paid for something, told with the notice of the purchase. What the kind of cost does not use stays
// empty:
//
//     Payment{.costType = CostType::CurrencyAmount, .price = recipe.price}
#pragma once

#include "game/contracts/Amounts.hpp"

#include <span>

DEFINE_ENUM(CostType, CurrencyAmount, Ingredients, CurrencyAndIngredients, CurrencyAndAbstractReward, PurchaseId, Ad,
            Free);

struct Payment
{
    CostType costType = CostType::Free;
    CurrencyAmount price{};
    std::span<const ItemAmount> ingredients{}; // those of the payer, so good for the notice only
    AbstractRewardAmount abstractReward{};
    PurchaseId purchaseId = PurchaseId::None;
};
