// Tasks, game actions and dialogs. The numbers are in saved records: never change one.
#pragma once

#include "engine/base/EnumNames.hpp"

// clang-format off
#define GAME_ACTION_TYPE_IDS(X) \
    X(None, 0) X(JourneyMissionCompleted, 737345) X(TutorialStepCompleted, 345621) X(NewGameSession, 456651) \
    X(ItemAddedToSaddlebag, 138293) X(BossDefeated, 198782) X(GameActionTriggerEnter, 991874) \
    X(LevelLoaded, 153245) X(DialogFinished, 506921) X(KilledByEnemy, 641080) X(BuildingUpgraded, 954273) \
    X(StatusEffectThresholdReached, 147291) X(CurrencyPassiveFarmingClaimed, 975421) X(GearScoreReached, 792487) \
    X(RewardedVideoSeen, 732923) X(TimePassed, 239822) X(CattleCaught, 548976) X(EnemyKilled, 529813) \
    X(AbstractRewardAcquired, 244379) X(PurchaseCompleted, 742913) X(MaterialGathered, 948279) \
    X(SkillUpgraded, 958274) X(CaveDefeated, 928547) X(ChestOpened, 187428) X(TramperTraded, 479874) \
    X(ItemCrafted, 847295) X(CurrencyEarned, 2478245) X(ItemUpgraded, 986106)
// CurrencyEarned is 2478245, one digit longer than the other numbers here, so a field made for six
// digits would cut it.
DEFINE_IDS(GameActionType, GAME_ACTION_TYPE_IDS);

#define PLAYER_TASK_ACTION_IDS(X) \
    X(Catch, 647040) X(Deliver, 789939) X(Hunt, 370026) X(Trade, 346016) X(OpenChest, 662183) X(ClaimItem, 899081) \
    X(ConsumeItem, 216150) X(BuyItem, 643963) X(SellItem, 440874) X(GetItem, 995968) X(BuildingLevel, 694891) \
    X(DropItemAtTrunk, 518541) X(OwnHorse, 568529) X(OwnItem, 582676) X(ProgressLevel, 738822) \
    X(SkillUpgradeLevel, 976929) X(CompleteGameAction, 147520) X(ReachGearScore, 792117)
// This list has no None, and no entry is 0. A value-initialised PlayerTaskAction would hold a
// number without a name, so a field of this type needs a real action from the start.
DEFINE_IDS(PlayerTaskAction, PLAYER_TASK_ACTION_IDS);

#define DIALOG_CHARACTER_EMOTION_TYPE_IDS(X) \
    X(None, 0) X(Normal, 987163) X(Happy, 413421) X(Angry, 543612) X(Surprised, 174441) X(Special1, 477881) \
    X(Special2, 234995)
DEFINE_IDS(DialogCharacterEmotionType, DIALOG_CHARACTER_EMOTION_TYPE_IDS);

#define HINT_TUTORIAL_STEP_IDS(X) X(None, -1) X(CatchFirstCattle, 0) X(CatchMoreCattle, 675016) X(Complete, 793434)
// None is -1 here, because 0 is already a step. A zeroed value therefore means CatchFirstCattle
// and not None, and a field that should start without a step has to say so. The type must stay
// signed to hold it.
DEFINE_IDS(HintTutorialStep, HINT_TUTORIAL_STEP_IDS);
// clang-format on
