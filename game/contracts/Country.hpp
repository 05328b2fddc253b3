// Finding one's way through the land: the two maps, and the gate that the medallions open.
#pragma once

#include "engine/base/EnumNames.hpp"
#include "game/contracts/ids/PopupId.hpp"
#include "game/contracts/ids/SpawnLocationIds.hpp"
#include "game/contracts/ids/WorldIds.hpp"

#include <string>

template <class Record>
class Fields;

// clang-format off
#define WORLD_MAP_POPUP_SHOW_REASONS(X) X(None, 0) X(Button, 113768) X(Stagecoach, 516936) X(GoalGate, 692637)
DEFINE_IDS(WorldMapPopupShowReason, WORLD_MAP_POPUP_SHOW_REASONS);
// clang-format on

// Opened at one of its places, or anywhere else in the land.
struct WorldMapPopupPayload
{
    static constexpr PopupId popupId = PopupId::WorldMap;
    TrailhandSpawnLocationId currentLocation = TrailhandSpawnLocationId::None;
    WorldMapPopupShowReason reason = WorldMapPopupShowReason::None;
    // Without a place: the map's point nearest to the hero (LevelWorldMapTrailhandPosition).
    std::string worldMapTrailhandPositionId{};

    static void Describe(Fields<WorldMapPopupPayload>& fields);
};

// The map of the land in which the hero is.
struct MapOpenedEvent
{
};

// The player asked at a gate that wants more.
struct GoalGateInfoShownEvent
{
    GoalGateId goalGateId;
};
// It has reached its last level, and leads on from now.
struct GoalGateOpenedEvent
{
    GoalGateId goalGateId;
};
