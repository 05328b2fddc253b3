// The named places where the hero can arrive. The numbers are in saved records: never change one.
#pragma once

#include "engine/base/EnumNames.hpp"

// clang-format off
#define TRAILHAND_SPAWN_LOCATION_IDS(X) \
    X(None, 0) X(Ranch, 911719) X(PrairiesMid, 708196) X(MountainsLow, 710605) X(MountainsMid, 385311) \
    X(DesertLow, 517275) X(DesertMid, 100234) X(JungleLow, 200429) X(JungleMid, 345013) \
    X(RanchGeneralStore, 562432) X(RanchWorkshop, 195824) X(RanchWorkstation, 978520) \
    X(PrairiesBossCamp, 198284) X(MountainsBossCamp, 792743) X(DesertBossCamp, 872747) X(JungleBossCamp, 354120) \
    X(PrairiesCaveLow, 729747) X(PrairiesCaveMid, 874924) X(MountainsCaveLow, 587429) X(MountainsCaveMid, 865435) \
    X(DesertCaveLow, 410971) X(DesertCaveMid, 671826) X(JungleCaveLow, 811125) X(JungleCaveMid, 908071)
DEFINE_IDS(TrailhandSpawnLocationId, TRAILHAND_SPAWN_LOCATION_IDS);
// clang-format on
