#include "game/ui/RewardCell.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiText.hpp"

void RewardCell::Describe(Fields<RewardCell>& fields)
{
    fields.Add<&RewardCell::_icon>("icon");
    fields.Add<&RewardCell::_amount>("amount");
    fields.Add<&RewardCell::_showsStacks>("showsStacks");
}

void RewardCell::Show(const CurrencyAmount& money)
{
    Show(std::string(NameOf(money.currency)) + (_showsStacks ? "_Stack" : ""), money.amount, true);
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
    _total = amount;
    _icon->SetSprite(sprite);
    _amount->SetText(hasAmount ? std::to_string(amount) : "");
}

void RewardCell::CountUp(float seconds)
{
    const auto write = [this](std::int64_t now) {
        _amount->SetText(std::to_string(now));
    };
    constexpr float OneWay = 0.2f, Growth = 1.25f;
    GameObject& number = _amount->GetObject();
    _pulse.Complete();
    _pulse = _tweens
                 ->Play(*this, Sequence()
                                   .Append(ScaleTo(number, Growth), OneWay, Ease::InOutSine)
                                   .Append(ScaleTo(number, 1), OneWay, Ease::InOutSine))
                 .On(Clock::Frame)
                 .Repeat(Tween::Forever);
    _counting.Stop();
    _counting = _tweens->Play(*this, Between(std::int64_t(0), _total, write), seconds).On(Clock::Frame).Then([this] {
        _pulse.FinishRound();
    });
}
