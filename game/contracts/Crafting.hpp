// What is said about making things: the jobs of the crafters, the windows about them, and the recipe that the player
// has pinned to the display.
#pragma once

#include "game/contracts/Amounts.hpp"
#include "game/contracts/ids/CreatureIds.hpp"
#include "game/contracts/ids/PopupId.hpp"
#include "game/contracts/ids/WorldIds.hpp"

struct CraftingRecipeRow;

// A crafter has begun with a job, and has it ready. One that ended while the game was closed is told at the start.
struct CraftingStartedEvent
{
    CrafterId crafterId;
    const CraftingRecipeRow& recipe;
    int amount;
};
struct CraftingFinishedEvent
{
    CrafterId crafterId;
    const CraftingRecipeRow& recipe;
    int amount;
};

struct WorkshopPopupPayload
{
    static constexpr PopupId popupId = PopupId::Workshop;
    CrafterId crafterId = CrafterId::None;

    static void Describe(Fields<WorkshopPopupPayload>& fields);
};

struct NonPlayerEntityInfoPopupPayload
{
    static constexpr PopupId popupId = PopupId::NonPlayerEntityInfo;
    NonPlayerEntityId nonPlayerEntityId = NonPlayerEntityId::None;
    BiomeId biomeId = BiomeId::None; // whose page of the notebook it stands on
    bool isEntityDiscovered = true;

    static void Describe(Fields<NonPlayerEntityInfoPopupPayload>& fields);
};

// What is pinned: an item that can be made, or the next step of a building. At most one of them is set.
struct PinnedRecipe
{
    ItemId itemId = ItemId::None;
    BuildingId buildingId = BuildingId::None;

    explicit operator bool() const { return itemId != ItemId::None || buildingId != BuildingId::None; }
    bool operator==(const PinnedRecipe&) const = default;
};

DEFINE_ENUM(TrackRecipeReason, Default, PlayerTask); // the player himself, or a mission

// In place of the one before, if there was one.
struct AddRecipeToGameplayUIEvent
{
    PinnedRecipe recipe;
    TrackRecipeReason trackRecipeReason;
};
struct RemoveRecipeToGameplayUIEvent
{
};
