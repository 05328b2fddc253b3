// A place where something to gather grows, and grows again a while after it was gathered: the same, or another kind.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/scene/Component.hpp"
#include "game/config/RowName.hpp"
#include "game/levels/spawners/Refill.hpp"

class Config;
class ItemSource;
class Templates;
struct ItemSourceGatheringFinishedEvent;
struct ItemSourceRow;

struct ItemSourceSpawnData
{
    RowName<"itemSources"> source;
    int weight = 1;

    static void Describe(Fields<ItemSourceSpawnData>& fields);
};

class ItemSourceSpawner : public Component
{
public:
    static void Describe(Fields<ItemSourceSpawner>& fields);

protected:
    void Start() override;

private:
    // Null if the game has no such source any more.
    const ItemSourceRow* FindRow(const std::string& id) const;
    bool Grow(const std::string& id, bool isAnimated);
    void OnGathered(const ItemSourceGatheringFinishedEvent& event);

    Needed<Templates> _templates;
    Needed<const Config> _config;
    Needed<EventManager> _events;

    std::vector<ItemSourceSpawnData> _sources;
    float _spawnRate = 20; // seconds until the next one
    Refill _refill;
    Ref<ItemSource> _current;
};
