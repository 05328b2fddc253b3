// Places, and what stands in them. The numbers are in saved records: never change one.
#pragma once

#include "engine/base/EnumNames.hpp"

// clang-format off
#define BIOME_IDS(X) \
    X(None, 0) X(Prairies, 200693) X(Mountains, 589138) X(Desert, 103883) X(Jungle, 346399)
DEFINE_IDS(BiomeId, BIOME_IDS);

#define BUILDING_IDS(X) \
    X(None, 0) \
    X(YardPrairies, 987163) X(YardMountain, 413421) X(YardDesert, 784219) X(YardJungle, 543612) \
    X(RanchHouse, 859643) \
    X(WorkStationSaw, 547628) X(WorkStationForge, 937814) X(WorkStationLoom, 837432) \
    X(AreaBarrierPrairiesMid, 803211) X(AreaBarrierPrairiesHigh, 383199) X(AreaBarrierMountainsMid, 666113) \
    X(AreaBarrierMountainsHigh, 273900) X(AreaBarrierDesertMid, 934851) X(AreaBarrierDesertHigh, 133524) \
    X(AreaBarrierJungleMid, 945777) X(AreaBarrierJungleHigh, 112265) \
    X(OutpostPrairies, 957429) X(OutpostMountain, 984292) X(OutpostDesert, 183434) X(OutpostJungle, 673922) \
    X(GatePrairies1_1, 534951) X(GatePrairies1_2, 995712) X(GatePrairies2_1, 339571) X(GatePrairies2_2, 921122) \
    X(GatePrairies3_1, 677564) X(GatePrairies3_2, 224153) \
    X(GateMountains1_1, 774621) X(GateMountains1_2, 911222) X(GateMountains1_3, 901283) X(GateMountains3_1, 461611) \
    X(GateMountains3_2, 191232) \
    X(GateDesert1_1, 669212) X(GateDesert2_1, 723177) X(GateDesert3_1, 989381)
DEFINE_IDS(BuildingId, BUILDING_IDS);

#define CHEST_TYPE_IDS(X) X(None, 0) X(HalfBuried, 840275) X(DirtPile, 910375) X(LockedChest, 182928)
DEFINE_IDS(ChestType, CHEST_TYPE_IDS);

#define GOAL_GATE_IDS(X) X(None, 0) X(Portal, 594872)
DEFINE_IDS(GoalGateId, GOAL_GATE_IDS);

#define GAME_ACTION_TRIGGER_IDS(X) \
    X(None, 0) X(PrairiesBossAreaEntrance, 737345) X(DesertBossAreaEntrance, 345621) \
    X(MountainsBossAreaEntrance, 456651) X(JungleBossAreaEntrance, 555884) X(PrairiesMidEntrance, 954729) \
    X(PrairiesHighEntrance, 998114) X(PrairiesOutpostEntrance, 448385) X(PrairiesBossGate, 936645) \
    X(MountainsOutpostEntrance, 394511) X(MountainsBossGate, 452133) X(DesertOutpostEntrance, 928471) \
    X(DesertBossGate, 311524) X(JungleOutpostEntrance, 777111) X(JungleBossGate, 566890) X(ExtremeColdSign, 571941) \
    X(VendorLady, 190021)
DEFINE_IDS(GameActionTriggerId, GAME_ACTION_TRIGGER_IDS);
// clang-format on
