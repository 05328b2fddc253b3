#include "game/ui/RewardList.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/scene/Templates.hpp"
#include "game/contracts/Rewards.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/ui/RewardCell.hpp"

void LandOneByOne(const Component& owner, Tweens& tweens, Feedbacks& feedbacks, std::span<GameObject* const> things,
                  float delay)
{
    constexpr float TimeBetween = 0.12f, LandingTime = 0.35f, Tone = 1.122f;
    float pitch = 1;
    for (GameObject* const thing : things)
    {
        thing->SetLocalScale(Vector2(0));
        tweens.Play(owner, Sequence().Pause(delay).Append(ScaleTo(*thing, 1), LandingTime, Ease::OutBack))
            .On(Clock::Frame);
        feedbacks.Play(owner, "prize-landed", {.after = delay, .pitch = pitch});
        delay += TimeBetween;
        pitch *= Tone;
    }
}

void RewardList::Describe(Fields<RewardList>& fields)
{
    fields.Add<&RewardList::_cell>("cell");
}

void RewardList::Show(const RewardCollection& goods)
{
    GetObject().DestroyChildren();
    const auto add = [this](const auto& amount) {
        _templates->Create<RewardCell>(_cell, &GetObject()).Show(amount);
    };
    std::ranges::for_each(goods.currencyRewards, add);
    for (const ItemAmount& items : goods.itemRewards)
        if (_items->GetInfo(items.itemId))
            add(items);
    std::ranges::for_each(goods.abstractRewards, add);
}

void RewardList::ShowOneByOne(const RewardCollection& goods, int inFullSize)
{
    Show(goods);
    const auto prizes = GetObject().GetChildren();
    const int many = static_cast<int>(prizes.size());
    GetObject().SetLocalScale(
        Vector2(many > inFullSize ? static_cast<float>(inFullSize) / static_cast<float>(many) : 1));
    LandOneByOne(*this, *_tweens, *_feedbacks, prizes);
}
