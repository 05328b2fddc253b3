// Something that is won or given, whatever it is (`reward`, `reward-small`, `prize`):
//
//     cell.Get<RewardCell>().Show(CurrencyAmount{Currency::Coins, 50});
//
// For all goods of a RewardCollection there is the RewardList.
#pragma once

#include "engine/motion/Tweens.hpp"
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

    // From 0 to the amount, while the number pulses.
    void CountUp(float seconds);

private:
    void Show(std::string_view sprite, std::int64_t amount, bool hasAmount);

    Needed<Tweens> _tweens;
    Ref<UiImage> _icon;
    Ref<UiText> _amount;
    bool _showsStacks = false; // money lies in heaps
    std::int64_t _total = 0;
    Tween _counting, _pulse;
};
