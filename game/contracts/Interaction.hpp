// Places that the hero uses by a button: a building, a gate, a board. What is said while he stands at one.
#pragma once

#include "engine/base/EnumNames.hpp"
#include "game/contracts/Amounts.hpp"
#include "game/contracts/ids/CreatureIds.hpp"
#include "game/contracts/ids/WorldIds.hpp"

#include <functional>
#include <vector>

// clang-format off
#define MANUAL_INTERACTABLE_IDS(X) \
    X(None, 0) X(YardPrairies, 987163) X(YardMountain, 413421) X(YardDesert, 784219) X(YardJungle, 543612) \
    X(RanchHouse, 859643) X(Sheriff, 165076) X(TrainStation, 409177) X(Trunk, 104140) X(VendorStore, 738147) \
    X(Caretakers, 764630) X(Workshop, 573252) X(BountySignboard, 112027) X(HorseStables, 548729) X(Outpost, 925411) \
    X(Workbench, 618411) X(WorkstationLoom, 795411) X(WorkstationForge, 80098) X(WorkstationSaw, 794828) \
    X(AreaBarrier, 729982) X(DynamiteSwitch, 754211) X(StagecoachStation, 487349) X(SnakeOilSeller, 792479) \
    X(MulePost, 183793) X(ShortcutGate, 132692) X(PremiumHorsePillar, 769521) X(BonfireTimeLimitedByAd, 579411) \
    X(PredatorCaveEntrance, 974291) X(PredatorCaveExit, 471937) X(LuckySpinner, 342733)
DEFINE_IDS(ManualInteractableId, MANUAL_INTERACTABLE_IDS);
// clang-format on

// The address of the picture that stands for such a place.
inline std::string GetInteractionIcon(ManualInteractableId id)
{
    return "Interact_" + std::string(NameOf(id));
}

// He can use it now. Another one takes its place without a word.
struct ShowManualInteractableEvent
{
    ManualInteractableId manualInteractableId;
    std::function<void()> use;
};
// Nothing is there to be used any more.
struct HideManualInteractableEvent
{
    ManualInteractableId manualInteractableId;
};
struct ManualInteractionPerformedEvent
{
    ManualInteractableId manualInteractableId;
};

// The hero came to a place that the balance knows as a game action.
struct GameActionTriggerEnterEvent
{
    GameActionTriggerId gameActionTriggerId;
};

// A chest gave what was in it: loot, or somebody who waited there.
struct ChestOpenedEvent
{
    ChestType chestType;
    CurrencyAmount currencyReward;
    std::vector<ItemId> itemIds;
    NonPlayerEntityId enemyId; // None: nobody
};
