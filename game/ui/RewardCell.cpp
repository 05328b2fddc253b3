#include "game/ui/RewardCell.hpp"

#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiText.hpp"

void RewardCell::Describe(Fields<RewardCell>& fields)
{
    fields.Add<&RewardCell::_icon>("icon");
    fields.Add<&RewardCell::_amount>("amount");
}

void RewardCell::Show(const CurrencyAmount& money)
{
    Show(NameOf(money.currency), money.amount, true);
}

void RewardCell::Show(const ItemAmount& items)
{
    Show(NameOf(items.itemId), items.amount, items.amount > 1);
}

void RewardCell::Show(const AbstractRewardAmount& reward)
{
    Show(NameOf(reward.abstractRewardId), reward.amount, reward.amount > 1);
}

void RewardCell::Show(std::string_view sprite, std::int64_t amount, bool hasAmount)
{
    _icon->SetSprite(sprite);
    _amount->SetText(hasAmount ? std::to_string(amount) : "");
}
