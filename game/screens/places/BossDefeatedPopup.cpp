#include "game/screens/places/BossDefeatedPopup.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/levels/Commands.hpp"
#include "game/playerdata/items/ItemsService.hpp"
#include "game/ui/RewardList.hpp"

void BossDefeatedPopup::Describe(Fields<BossDefeatedPopup>& fields)
{
    fields.Add<&BossDefeatedPopup::_rewards>("rewards");
}

void BossDefeatedPopup::OnShow()
{
    RewardCollection spoils = GetPayload().rewards; // less what the balance no longer knows
    std::erase_if(spoils.itemRewards, [this](const ItemAmount& items) { return !_items->GetInfo(items.itemId); });
    _rewards->ShowOneByOne(spoils);
}

void BossDefeatedPopup::OnHide()
{
    _commands
        ->FastTravel(TrailhandSpawnLocationId::Ranch, LevelLoadReason::BossDefeated,
                     GetPayload().waitsBeforeLeaving ? TimeToSeeWhatWentHome : 0)
        .IgnoreErrors();
}
