#include "game/screens/places/BossDefeatedPopup.hpp"

#include "engine/base/Fields.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/levels/Commands.hpp"
#include "game/ui/RewardList.hpp"

void BossDefeatedPopup::Describe(Fields<BossDefeatedPopup>& fields)
{
    fields.Add<&BossDefeatedPopup::_rewards>("rewards");
}

void BossDefeatedPopup::OnShow()
{
    _rewards->ShowOneByOne(GetPayload().rewards);
}

void BossDefeatedPopup::OnHide()
{
    _commands
        ->FastTravel(TrailhandSpawnLocationId::Ranch, LevelLoadReason::BossDefeated,
                     GetPayload().waitsBeforeLeaving ? TimeToSeeWhatWentHome : 0)
        .IgnoreErrors();
}
