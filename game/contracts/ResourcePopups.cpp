#include "game/contracts/ResourcePopups.hpp"

#include "engine/base/Fields.hpp"

void BossDefeatedPopupPayload::Describe(Fields<BossDefeatedPopupPayload>& fields)
{
    fields.Add<&BossDefeatedPopupPayload::rewards>("rewards");
    fields.Add<&BossDefeatedPopupPayload::bossEntityId>("bossEntityId");
    fields.Add<&BossDefeatedPopupPayload::waitsBeforeLeaving>("waitsBeforeLeaving");
}

void LevelTimerFinishedPopupPayload::Describe(Fields<LevelTimerFinishedPopupPayload>& fields)
{
    fields.Add<&LevelTimerFinishedPopupPayload::reason>("reason");
}

void ResourcesClaimPayload::Describe(Fields<ResourcesClaimPayload>& fields)
{
    fields.Add<&ResourcesClaimPayload::goods>("goods");
    fields.Add<&ResourcesClaimPayload::isBackgroundOpaque>("isBackgroundOpaque");
}
