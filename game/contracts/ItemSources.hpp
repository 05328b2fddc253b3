// What the hero gathers with his tools: trees, rocks, bushes, mushrooms. What is said about them.
#pragma once

#include "engine/base/Geometry.hpp"
#include "game/contracts/ids/ItemIds.hpp"

#include <vector>

class GameObject;
struct ItemSourceRow;

class IItemSource
{
public:
    virtual ~IItemSource() = default;
    virtual const ItemSourceRow& GetRow() const = 0;
    virtual Vector2 GetSourcePosition() const = 0;
    virtual GameObject& GetSourceObject() const = 0;
    // Nothing is left of it, until something new grows there.
    virtual bool IsGathered() const = 0;
    // What surely falls out of it.
    virtual const std::vector<ItemId>& GetGuaranteedItems() const = 0;

    // From now on a blow falls every moment, and takes so much of it. What was taken stays taken.
    virtual void Gather(int toolPower) = 0;
    virtual void StopGather() = 0;
    // Experience and items, once nothing is left of it.
    virtual void GiveLoot() = 0;
};

struct ItemSourceSpawnedEvent
{
    IItemSource& source;
};
struct ItemSourceDestroyedEvent
{
    IItemSource& source;
};

// The last blow fell.
struct ItemSourceGatheringFinishedEvent
{
    IItemSource& source;
};

// The hero stands beside one that holds something.
struct TrailhandStoppedInItemSourceEvent
{
    IItemSource& source;
};
// He moves again.
struct TrailhandExitedItemSourceEvent
{
    IItemSource& source;
};
