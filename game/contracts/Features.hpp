// What the player does not have from the beginning: the journey, the notebook, the sprint. A feature opens with the
// game action that the settings name, once and for ever. Its pieces of the display are hidden until it has been
// presented to him.
#pragma once

#include "engine/base/EnumNames.hpp"

DEFINE_ENUM(Feature, Journey, Sprint, AutoLoot, Notebook, Saddlebag, Skills, DailyTasks, WorldMap, Map);

class IFeatures
{
public:
    virtual ~IFeatures() = default;
    virtual bool IsUnlocked(Feature feature) const = 0;
    // Its pieces can be seen.
    virtual bool IsShown(Feature feature) const = 0;
    // For what no game action opens. Counts once.
    virtual void Unlock(Feature feature) = 0;
};

struct FeatureUnlockedEvent
{
    Feature feature;
};
// It has been presented, and stands in its place from now on.
struct FeatureShownEvent
{
    Feature feature;
};
