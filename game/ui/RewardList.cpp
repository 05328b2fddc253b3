#include "game/ui/RewardList.hpp"

#include "engine/scene/ComponentTypes.hpp"
#include "engine/scene/Templates.hpp"
#include "game/contracts/Rewards.hpp"
#include "game/ui/RewardCell.hpp"

void RewardList::Enter(ComponentTypes& types)
{
    types.Add<RewardList>("RewardList");
}

void RewardList::Describe(Fields<RewardList>& fields)
{
    fields.Add<&RewardList::_cell>("cell");
}

void RewardList::Show(const RewardCollection& goods)
{
    GetObject().DestroyChildren();
    const auto add = [this](const auto& amounts) {
        for (const auto& amount : amounts)
            _templates->Create<RewardCell>(_cell.name, &GetObject()).Show(amount);
    };
    add(goods.currencyRewards);
    add(goods.itemRewards);
    add(goods.abstractRewards);
}
