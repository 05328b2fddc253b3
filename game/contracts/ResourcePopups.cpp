/*
 * Gives the fields of four popup payloads their text names, one Add for each, pairing a member
 * pointer with a name. popupId is in none of the lists.
 */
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
    // popupId is picked from this reason when the payload is built: PredatorCaveTimerFinished
    // gives CaveLevelTimerFinished, any other reason BossLevelTimerFinished.
    fields.Add<&LevelTimerFinishedPopupPayload::reason>("reason");
}

void ResourcesClaimPopupPayload::Describe(Fields<ResourcesClaimPopupPayload>& fields)
{
    fields.Add<&ResourcesClaimPopupPayload::goods>("goods");
    fields.Add<&ResourcesClaimPopupPayload::isBackgroundOpaque>("isBackgroundOpaque");
}

void CompensationGiftPopupPayload::Describe(Fields<CompensationGiftPopupPayload>& fields)
{
    fields.Add<&CompensationGiftPopupPayload::goods>("goods");
}
