// Keeps chests in some of its places. An opened one stays to be seen until a new one comes there.
#pragma once

#include "engine/base/TimeProviderService.hpp"
#include "engine/scene/Component.hpp"
#include "game/config/RowName.hpp"
#include "game/levels/spawners/Refill.hpp"

class Chest;
class Config;
class Templates;

struct ChestSpawnData
{
    RowName<"chests"> chest;
    int weight = 1;
    int maxPopulation = 0; // closed ones at a time; 0: any number

    static void Describe(Fields<ChestSpawnData>& fields);
};

class ChestSpawner : public Component
{
public:
    static void Describe(Fields<ChestSpawner>& fields);

    // Where chests may lie, from its object.
    const std::vector<Vector2>& GetPositions() const { return _positions; }

protected:
    void Start() override;
    void OnApplication(ApplicationNotice notice) override;

private:
    struct Place
    {
        Vector2 at;
        Ref<Chest> chest; // closed, or the last that was opened there
    };

    bool Bury(const std::string& id);
    void OnOpened(Chest& chest);

    Needed<Templates> _templates;
    Needed<const Config> _config;
    Needed<IRandom> _random;
    Needed<ITimeProviderService> _calendar;

    std::vector<ChestSpawnData> _chests;
    std::vector<Vector2> _positions; // from its object
    int _population = 5;
    float _spawnRate = 300; // seconds between two
    std::vector<Place> _places;
    Refill _refill;
    DateTime _leftAt;
};
