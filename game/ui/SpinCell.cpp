#include "game/ui/SpinCell.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiStates.hpp"
#include "game/ui/RewardCell.hpp"

void SpinCell::Describe(Fields<SpinCell>& fields)
{
    fields.Add<&SpinCell::_reward>("reward");
    fields.Add<&SpinCell::_kind>("kind");
}

void SpinCell::Show(const RewardCollection& prize)
{
    if (!prize.currencyRewards.empty())
        _reward->Show(prize.currencyRewards.front());
    else if (!prize.itemRewards.empty())
        _reward->Show(prize.itemRewards.front());
    else if (!prize.abstractRewards.empty())
        _reward->Show(prize.abstractRewards.front());
    _kind->SetState(!prize.currencyRewards.empty() ? "Money" : !prize.itemRewards.empty() ? "Thing" : "Plan");
}
