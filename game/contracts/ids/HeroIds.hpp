// What the Trailhand learns and is measured by. The numbers are in saved records: never change one.
#pragma once

#include "engine/base/EnumNames.hpp"

// clang-format off
#define SKILL_IDS(X) \
    X(None, 0) X(Strength, 585685) X(Endurance, 654234) X(Dexterity, 849432) X(Gunslinger, 927344) \
    X(Lassoing, 839902) X(Foraging, 759234) X(Craftsmanship, 244822) X(TreasureHunting, 992471) \
    X(LassoRange, 296243) X(DragCapacity, 597382) X(MuleDragCapacity, 672772) X(MuleSpeed, 862721) \
    X(MuleSaddlebagCapacity, 436552) X(ColdResistance, 700960) X(WarmGloves, 538909) X(HorseBlanket, 670842) \
    X(GunOil, 658169) X(DryWood, 975421)
// Many skills share a name with a stat in TrailhandStatId, but only some share the number:
// MuleSpeed is 862721 in both, while ColdResistance is 700960 here and 850491 there. A cast that
// works for one skill fails for the next.
DEFINE_IDS(SkillId, SKILL_IDS);

#define SKILLS_POPUP_TAB_IDS(X) X(None, 0) X(Trailhand, 942985) X(Companion, 197141) X(Cold, 987429)
DEFINE_IDS(SkillsPopupTab, SKILLS_POPUP_TAB_IDS);

#define TRAILHAND_STAT_IDS(X) \
    X(None, 0) X(HealthMax, 417367) X(StaminaMax, 147804) X(CriticalChance, 682922) X(AttackDamage, 559375) \
    X(Speed, 739849) X(TotalSpeedMultiplier, 400519) X(StaminaConsumption, 654234) X(ReloadTime, 927344) \
    X(LassoingSpeed, 839902) X(GatheringSpeed, 759234) X(CraftingSpeed, 244822) X(ChestReward, 992471) \
    X(DragCapacity, 174937) X(LassoRange, 469449) X(MuleDragCapacity, 672772) X(MuleSpeed, 862721) \
    X(MuleSaddlebagCapacity, 436552) X(ColdResistance, 850491) X(WarmGloves, 594070) X(HorseBlanket, 175812) \
    X(GunOil, 930983) X(DryWood, 947523) X(HandPower, 752227) X(AxePower, 850422) X(PickPower, 493894) \
    X(LassoPower, 756003)
// A stat added here needs an entry of the same name in INTERNAL_STAT_IDS, or ToInternalStatId
// turns it into None. The number may differ there, as it does for Speed: 739849 here, 426189
// there.
DEFINE_IDS(TrailhandStatId, TRAILHAND_STAT_IDS);

// What items and horses are described by: the stats of the hero, and a few that only they have.
#define INTERNAL_STAT_IDS(X) \
    X(None, 0) X(HealthMax, 402036) X(StaminaMax, 116988) X(CriticalChance, 624079) X(AttackDamage, 141202) \
    X(Speed, 426189) X(TotalSpeedMultiplier, 489874) X(StaminaConsumption, 654234) X(ReloadTime, 927344) \
    X(LassoingSpeed, 839902) X(GatheringSpeed, 759234) X(CraftingSpeed, 244822) X(ChestReward, 992471) \
    X(DragCapacity, 612903) X(LassoRange, 488838) X(MuleDragCapacity, 672772) X(MuleSpeed, 862721) \
    X(MuleSaddlebagCapacity, 436552) X(ColdResistance, 778210) X(WarmGloves, 321892) X(HorseBlanket, 819245) \
    X(GunOil, 317051) X(DryWood, 569832) X(HandPower, 550953) X(AxePower, 711198) X(PickPower, 197878) \
    X(LassoPower, 461790) X(HealthRefill, 355028) X(WeaponCooldown, 115369) X(WeaponMagazineSize, 565010) \
    X(HorseSpeed, 342451)
// Holds each name of TrailhandStatId, and besides them HealthRefill, WeaponCooldown,
// WeaponMagazineSize and HorseSpeed. Those four have no TrailhandStatId, so the way back from this
// list does not exist for all entries. Renaming a shared stat in one list alone breaks the match
// by name.
DEFINE_IDS(InternalStatId, INTERNAL_STAT_IDS);

#define TRAILHAND_STAT_ACTION_IDS(X) X(Add, 0) X(Mult, 1)
// Here 0 is a real action and not None: a zeroed value means Add. Whether a StatModifier is set at
// all is therefore told by its stat, which IsValid checks, and not by its action.
DEFINE_IDS(TrailhandStatAction, TRAILHAND_STAT_ACTION_IDS);

#define LEVEL_LOCK_TYPE_IDS(X) X(None, 0) X(Trailhand, 479186)
DEFINE_IDS(LevelLockType, LEVEL_LOCK_TYPE_IDS);

#define UNLOCKABLE_IDS(X) X(None, 0) X(Workshop, 267229) X(Caretakers, 529135) X(Workbench, 160320)
// The same three names as in CrafterId, with other numbers: Workshop is 267229 here and 737345
// there.
DEFINE_IDS(UnlockableId, UNLOCKABLE_IDS);
// clang-format on
