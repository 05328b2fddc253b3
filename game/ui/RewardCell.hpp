// Something that is won or given, whatever it is (`reward`, `reward-small`, `prize`):
//
//     cell.Get<RewardCell>().Show(CurrencyAmount{Currency::Coins, 50});
//
// For all goods of a RewardCollection there is the RewardList.
#pragma once

#include "engine/scene/Component.hpp"
#include "engine/scene/Ref.hpp"
#include "game/contracts/Amounts.hpp"

class UiImage;
class UiText;

class RewardCell : public Component
{
public:
    static void Describe(Fields<RewardCell>& fields);

    // Money always says how much it is, all else from two on.
    void Show(const CurrencyAmount& money);
    void Show(const ItemAmount& items);
    void Show(const AbstractRewardAmount& reward);

private:
    void Show(std::string_view sprite, std::int64_t amount, bool hasAmount);

    Ref<UiImage> _icon;
    Ref<UiText> _amount;
};
