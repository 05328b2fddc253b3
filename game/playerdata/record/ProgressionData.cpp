#include "game/playerdata/record/ProgressionData.hpp"

#include "engine/base/Fields.hpp"
#include "game/config/rows/HomeRows.hpp"
#include "game/config/rows/ItemRows.hpp"

int ProgressionData::GetTotalSkillUpgrades() const
{
    int total = 0;
    for (const auto& [skill, level] : skillsLevels)
        total += std::max(level - 1, 0);
    return total;
}

int ProgressionData::GetTotalSkillUpgrades(std::span<const SkillId> skills) const
{
    int total = 0;
    for (const SkillId skill : skills)
        total += std::max(skillsLevels.Get(skill) - 1, 0);
    return total;
}

void CattleYardEntityData::Describe(Fields<CattleYardEntityData>& fields)
{
    fields.Add<&CattleYardEntityData::collectedAmount>("CollectedAmount");
    fields.Add<&CattleYardEntityData::nonPlayerEntityId>("NonPlayerEntityId");
}

void CattleYardPlayerData::Describe(Fields<CattleYardPlayerData>& fields)
{
    fields.Add<&CattleYardPlayerData::biomeId>("BiomeId");
    fields.Add<&CattleYardPlayerData::cattleYardEntityDataList>("CattleYardEntityDataList");
}

void ProgressionData::Describe(Fields<ProgressionData>& fields)
{
    using P = ProgressionData;
    fields.Add<&P::shouldGrantProgressWipeCompensationGift>("ShouldGrantProgressWipeCompensationGift");
    fields.Add<&P::wasIntroVideoShown>("WasIntroVideoShown");
    fields.Add<&P::gameSessionsNumber>("GameSessionsNumber");
    fields.Add<&P::levelLoadedTimes>("LevelLoadedTimes");
    fields.Add<&P::currencies>("Currencies");
    fields.Add<&P::experience>("Experience");
    fields.Add<&P::acquiredUnlockableIds>("AcquiredUnlockableIds");
    fields.Add<&P::dialogsSeen>("DialogsSeen");
    fields.Add<&P::dialogsWaiting>("DialogsWaiting");
    fields.Add<&P::featuresWaiting>("FeaturesWaiting");
    fields.Add<&P::cattleYardPlayerDataList>("CattleYardPlayerDataList");
    fields.Add<&P::newUnseenCattleIds>("NewUnseenCattleIds");
    fields.Add<&P::newUnseenBuildingUpgrades>("NewUnseenBuildingUpgrades");
    fields.Add<&P::unlockedBuildingIds>("UnlockedBuildingIds");
    fields.Add<&P::boughtHorseIds>("BoughtHorseIds");
    fields.Add<&P::currentHorseId>("CurrentHorseId");
    fields.Add<&P::previousHorseId>("PreviousHorseId");
    fields.Add<&P::currentRecipeBuildingUpgradesSettings>("CurrentRecipeBuildingUpgradesSettings");
    fields.Add<&P::currentRecipeItemSettings>("CurrentRecipeItemSettings");
    fields.Add<&P::acquiredAbstractRewardAmounts>("AcquiredAbstractRewardAmounts");
    fields.Add<&P::goalGateProgressLevel>("GoalGateProgressLevel");
    fields.Add<&P::isTownGateOpen>("IsTownGateOpen");
    fields.Add<&P::acquiredAbstractRewardIds>("AcquiredAbstractRewardIds");
    fields.Add<&P::wasSaddlebagIntroduced>("WasSaddlebagIntroduced");
    fields.Add<&P::wasMeatSteakIntroduced>("WasMeatSteakIntroduced");
    fields.Add<&P::wasMapClicked>("WasMapClicked");
    fields.Add<&P::wereWorkshopTabsIntroduced>("WereWorkshopTabsIntroduced");
    fields.Add<&P::isSprintAvailable>("IsSprintAvailable");
    fields.Add<&P::isNotebookAvailable>("IsNotebookAvailable");
    fields.Add<&P::isMapAvailable>("IsMapAvailable");
    fields.Add<&P::isPlayerJourneyAvailable>("IsPlayerJourneyAvailable");
    fields.Add<&P::areOffersAvailable>("AreOffersAvailable");
    fields.Add<&P::arePopResourcesAvailable>("ArePopResourcesAvailable");
    fields.Add<&P::areTrailhandSkillsAvailable>("AreTrailhandSkillsAvailable");
    fields.Add<&P::isAutoLootAvailable>("IsAutoLootAvailable");
    fields.Add<&P::isShopAvailable>("IsShopAvailable");
    fields.Add<&P::isWorldMapAvailable>("IsWorldMapAvailable");
    fields.Add<&P::areDailyTasksAvailable>("AreDailyTasksAvailable");
    fields.Add<&P::skillsLevel>("SkillsLevel");
    fields.Add<&P::newUnseenTrailhandSkills>("NewUnseenTrailhandSkills");
    fields.Add<&P::skillsLevels>("SkillsLevels");
    fields.Add<&P::newUnseenSkills>("NewUnseenSkills");
    fields.Add<&P::introducedSkillsPopupTabs>("IntroducedSkillsPopupTabs");
}
