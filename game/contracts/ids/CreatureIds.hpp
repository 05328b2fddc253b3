// Cattle, predators, outlaws and companions. The numbers are in saved records: never change one.
#pragma once

#include "engine/base/EnumNames.hpp"

// clang-format off
#define ENTITY_TYPE_IDS(X) X(Trailhand, 1) X(Cattle, 2) X(Predator, 4) X(Enemy, 8) X(Companion, 16)
// Each number is a single bit, so that types can be combined into a set. The next one has to be
// 32: a value such as 24 would read as Enemy and Companion together. There is no None here; 0 is
// the empty set.
DEFINE_IDS(EntityType, ENTITY_TYPE_IDS);

#define NON_PLAYER_ENTITY_IDS(X) \
    X(None, 0) \
    X(Cow1, 217098) X(Cow2, 254654) X(Cow3, 850309) \
    X(Turkey1, 752742) X(Turkey2, 208686) X(Turkey3, 375623) \
    X(Bison1, 120510) X(Bison2, 246187) X(Bison3, 836713) \
    X(Deer1, 763746) X(Deer2, 788515) X(Deer3, 491845) \
    X(BigHorn1, 749578) X(BigHorn2, 383987) X(BigHorn3, 840928) \
    X(Triceratops1, 107073) X(Triceratops2, 552982) X(Triceratops3, 188296) \
    X(Hare1, 555349) X(Hare2, 723104) X(Hare3, 459157) \
    X(Stegosaurus1, 291965) X(Stegosaurus2, 497038) X(Stegosaurus3, 607893) \
    X(Wolf, 710338) X(WolfBig, 908644) X(Bear, 591514) X(BearBig, 687659) X(Lynx, 556494) X(LynxBig, 643708) \
    X(Coyote, 690386) X(CoyoteBig, 537067) X(Puma, 154659) X(PumaBig, 180911) X(Velociraptor, 971065) \
    X(VelociraptorBig, 923374) X(Sabretooth, 383038) X(SabretoothBig, 779532) X(Snake, 982198) X(SnakeBig, 636088) \
    X(Spider, 423248) X(SpiderBig, 778949) X(Tardigrade, 269022) X(TardigradeBig, 950938) X(Scorpion, 573788) \
    X(ScorpionBig, 686558) X(Mosquito, 513052) X(MosquitoBig, 849476) \
    X(BanditSolo1, 158868) X(BanditHorse1, 199988) \
    X(BanditSolo2, 646771) X(BanditHorse2, 253745) \
    X(BanditSolo3, 316992) X(BanditHorse3, 905062) \
    X(BanditSolo4, 376376) X(BanditHorse4, 279425) \
    X(BanditBoss1, 469558) X(BanditBoss2, 803667) X(BanditBoss3, 566766) X(BanditBoss4, 113322)
// A new creature needs a number that no other entry of this list has, since two enumerators with
// one value are the same value to C++.
DEFINE_IDS(NonPlayerEntityId, NON_PLAYER_ENTITY_IDS);

#define COMPANION_IDS(X) X(None, 0) X(Mule, 536833) X(MulePremium, 637524)
DEFINE_IDS(CompanionId, COMPANION_IDS);

#define HORSE_IDS(X) \
    X(None, 0) X(BaseHorse, 714726) X(HellStallion, 260201) X(RoboHorse, 977582) X(Unicorn, 441359) \
    X(HellBike, 666666)
// HellStallion and HellBike are names in AbstractRewardId too, with other numbers: HellBike is
// 666666 here and 907846 there. Go from one to the other by name or by a table, not by a cast.
DEFINE_IDS(HorseId, HORSE_IDS);
// clang-format on

// A creature is of one type; what looks for creatures may combine several.
constexpr EntityType operator|(EntityType a, EntityType b)
{
    // Cattle | Predator is 2 | 4 = 6, which is no entry of the list. Such a set is meant for the
    // second argument of IsAmong, not to be compared with == to a creature's type.
    return static_cast<EntityType>(static_cast<int>(a) | static_cast<int>(b));
}
// True if the two share a bit. With types = 6 (Cattle and Predator), a Predator gives 4 & 6 = 4,
// so true, and an Enemy 8 & 6 = 0, so false. An empty set matches nothing.
constexpr bool IsAmong(EntityType type, EntityType types)
{
    return (static_cast<int>(type) & static_cast<int>(types)) != 0;
}
