/*
 * Describes the tables that lead the player, and works out the money of a reward road milestone.
 * The rows refer to one another by string ids instead of pointers: a mission names its task, a
 * task names a game action, and a dialog names its lines and the action that triggers it.
 * Describing a row does not resolve these ids, so a changed id has to be changed in the rows that
 * name it too. GetMoney is the one calculation here and works from the row's own values.
 */
#include "game/config/rows/JourneyRows.hpp"

#include "engine/base/Fields.hpp"

#include <cmath>

void JourneyMissionRow::Describe(Fields<JourneyMissionRow>& fields)
{
    fields.Add<&JourneyMissionRow::id>("id");
    fields.Add<&JourneyMissionRow::order>("order", AtLeast(0));
    fields.Add<&JourneyMissionRow::backwardsCompatible>("backwardsCompatible");
    fields.Add<&JourneyMissionRow::playerTaskId>("playerTaskId");
}

void PlayerTaskRow::Describe(Fields<PlayerTaskRow>& fields)
{
    // The possible targets are all described side by side, whichever action the task has. Those
    // that do not matter to it can stay at their defaults, such as None or an empty list.
    fields.Add<&PlayerTaskRow::id>("id");
    fields.Add<&PlayerTaskRow::trackValue>("trackValue", AtLeast(0));
    fields.Add<&PlayerTaskRow::absoluteTrackValue>("absoluteTrackValue");
    fields.Add<&PlayerTaskRow::absoluteDisplayAsToggle>("absoluteDisplayAsToggle");
    fields.Add<&PlayerTaskRow::trackProgressInBackground>("trackProgressInBackground");
    fields.Add<&PlayerTaskRow::playerTaskAction>("playerTaskAction");
    fields.Add<&PlayerTaskRow::targetLocationMarkerId>("targetLocationMarkerId");
    fields.Add<&PlayerTaskRow::biomeId>("biomeId");
    fields.Add<&PlayerTaskRow::nonPlayerEntityIds>("nonPlayerEntityIds");
    fields.Add<&PlayerTaskRow::itemIds>("itemIds");
    fields.Add<&PlayerTaskRow::chestType>("chestType");
    fields.Add<&PlayerTaskRow::buildingId>("buildingId");
    fields.Add<&PlayerTaskRow::horseId>("horseId");
    fields.Add<&PlayerTaskRow::skillId>("skillId");
    fields.Add<&PlayerTaskRow::levelLockType>("levelLockType");
    fields.Add<&PlayerTaskRow::autoTrackRecipe>("autoTrackRecipe");
    fields.Add<&PlayerTaskRow::gameAction>("gameAction");
    fields.Add<&PlayerTaskRow::currencyReward>("currencyReward");
    fields.Add<&PlayerTaskRow::xpReward>("xpReward", AtLeast(0));
    fields.Add<&PlayerTaskRow::descriptionIdentifier>("descriptionIdentifier");
}

void DailyTaskRow::Describe(Fields<DailyTaskRow>& fields)
{
    fields.Add<&DailyTaskRow::id>("id");
    fields.Add<&DailyTaskRow::gameAction>("gameAction");
    fields.Add<&DailyTaskRow::trackValue>("trackValue", AtLeast(0));
    fields.Add<&DailyTaskRow::minXpLevel>("minXpLevel", AtLeast(0));
    // Unlike the minimum, the maximum has no lower bound, since 0 and negative numbers mean that
    // there is no upper end. With a minimum of 5 and a maximum of 0, the task is for level 5 and
    // everything above.
    fields.Add<&DailyTaskRow::maxXpLevel>("maxXpLevel");
    fields.Add<&DailyTaskRow::difficultyWeight>("difficultyWeight", AtLeast(0));
    fields.Add<&DailyTaskRow::isHard>("isHard");
    fields.Add<&DailyTaskRow::titleIdentifier>("titleIdentifier");
}

void RewardRoadMilestoneRow::Describe(Fields<RewardRoadMilestoneRow>& fields)
{
    fields.Add<&RewardRoadMilestoneRow::id>("id");
    fields.Add<&RewardRoadMilestoneRow::rewardRoadId>("rewardRoadId");
    fields.Add<&RewardRoadMilestoneRow::progressPoint>("progressPoint", AtLeast(0));
    // Item, currency and abstract reward are separate members, so filling one does not clear the
    // others. Only the currency grows with the hero level, through GetMoney.
    fields.Add<&RewardRoadMilestoneRow::rewardItemAmount>("rewardItemAmount");
    fields.Add<&RewardRoadMilestoneRow::rewardCurrencyAmount>("rewardCurrencyAmount");
    fields.Add<&RewardRoadMilestoneRow::rewardAbstractAmount>("rewardAbstractAmount");
    fields.Add<&RewardRoadMilestoneRow::progressionGrowthMultiplier>("progressionGrowthMultiplier", AtLeast(0));
    fields.Add<&RewardRoadMilestoneRow::minXpLevel>("minXpLevel", AtLeast(0));
    // Left without a bound for the same reason as in DailyTaskRow: 0 or less is a meaningful value
    // here.
    fields.Add<&RewardRoadMilestoneRow::maxXpLevel>("maxXpLevel");
}

// Adds to the base amount a share of it for each hero level, linearly and not compounded. With an
// amount of 100, a multiplier of 0.5 and hero level 4, that is 4 * 0.5 * 100 + 100 = 300. Level 0
// or a multiplier of 0 gives the plain amount, and an amount of 0 stays 0. The level range of the
// row is not looked at, so the caller has to pick the fitting row first.
CurrencyAmount RewardRoadMilestoneRow::GetMoney(int heroLevel) const
{
    const auto amount = static_cast<float>(rewardCurrencyAmount.amount);
    const float grown = static_cast<float>(heroLevel) * progressionGrowthMultiplier * amount + amount;
    // Rounds before the cast, which would otherwise just cut off the fraction. In the default
    // rounding mode a tie goes to the even neighbour: 7.5 becomes 8, but 12.5 becomes 12.
    return {rewardCurrencyAmount.currency, static_cast<std::int64_t>(std::nearbyint(grown))};
}

void DialogRow::Describe(Fields<DialogRow>& fields)
{
    fields.Add<&DialogRow::id>("id");
    fields.Add<&DialogRow::dialogLinesIds>("dialogLinesIds");
    fields.Add<&DialogRow::itemRewards>("itemRewards");
    fields.Add<&DialogRow::currencyRewards>("currencyRewards");
    fields.Add<&DialogRow::triggerGameActionId>("triggerGameActionId");
    fields.Add<&DialogRow::triggerTime>("triggerTime", AtLeast(0));
}

void DialogLineRow::Describe(Fields<DialogLineRow>& fields)
{
    fields.Add<&DialogLineRow::id>("id");
    fields.Add<&DialogLineRow::stringIdentifier>("stringIdentifier");
    fields.Add<&DialogLineRow::dialogLeftSide>("dialogLeftSide");
    fields.Add<&DialogLineRow::characterId>("characterId");
    fields.Add<&DialogLineRow::characterEmotion>("characterEmotion");
}

void CharacterRow::Describe(Fields<CharacterRow>& fields)
{
    fields.Add<&CharacterRow::id>("id");
    fields.Add<&CharacterRow::nameIdentifier>("nameIdentifier");
    fields.Add<&CharacterRow::descriptionIdentifier>("descriptionIdentifier");
    fields.Add<&CharacterRow::visualsPrefab>("visualsPrefab");
}

// The filters are described in the same order as the members of the struct, and that order decides
// which filter counts when several are filled. With both `levelName` and `itemIds` set,
// `levelName` wins. A new filter therefore needs its place chosen with care. The ids are kept as
// strings here, even where other rows use an enum such as ItemId.
void GameActionRow::Describe(Fields<GameActionRow>& fields)
{
    fields.Add<&GameActionRow::id>("id");
    fields.Add<&GameActionRow::type>("type");
    fields.Add<&GameActionRow::levelName>("levelName");
    fields.Add<&GameActionRow::journeyMissionId>("journeyMissionId");
    fields.Add<&GameActionRow::tutorialStepId>("tutorialStepId");
    fields.Add<&GameActionRow::itemIds>("itemIds");
    fields.Add<&GameActionRow::nonPlayerEntityIds>("nonPlayerEntityIds");
    fields.Add<&GameActionRow::entityTypeId>("entityTypeId");
    fields.Add<&GameActionRow::gameActionTriggerId>("gameActionTriggerId");
    fields.Add<&GameActionRow::dialogId>("dialogId");
    fields.Add<&GameActionRow::buildingIds>("buildingIds");
    fields.Add<&GameActionRow::statusEffect>("statusEffect");
    fields.Add<&GameActionRow::abstractRewardId>("abstractRewardId");
    fields.Add<&GameActionRow::purchaseId>("purchaseId");
    fields.Add<&GameActionRow::skillId>("skillId");
    fields.Add<&GameActionRow::skillPopupTabId>("skillPopupTabId");
    fields.Add<&GameActionRow::caveId>("caveId");
    fields.Add<&GameActionRow::chestTypeId>("chestTypeId");
    fields.Add<&GameActionRow::currencyId>("currencyId");
    fields.Add<&GameActionRow::itemType>("itemType");
    fields.Add<&GameActionRow::value>("value", AtLeast(0));
    fields.Add<&GameActionRow::valueCanBeHigher>("valueCanBeHigher");
    fields.Add<&GameActionRow::biomeId>("biomeId");
}
