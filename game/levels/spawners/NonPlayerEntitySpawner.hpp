// Keeps a place populated: so many of these creatures, and new ones for those that are gone. Which ones says a row of
// the balance, and between which levels; the place takes its share of these, so that foes grow along the way.
#pragma once

#include "engine/base/Random.hpp"
#include "engine/physics/Physics.hpp"
#include "game/config/Config.hpp"
#include "game/config/RowName.hpp"
#include "game/levels/spawners/Refill.hpp"

class Entity;
class IGameActionsService;
class NonPlayerEntityFactory;

// A free place for a newcomer, within a circle and on this side of all walls.
std::optional<Vector2> FindSpawnPoint(const Physics& physics, IRandom& random, Vector2 center, float radius);

class NonPlayerEntitySpawner : public Component
{
public:
    static void Describe(Fields<NonPlayerEntitySpawner>& fields);

    const std::string& GetEntitySpawnerSettingsId() const { return _settingsId.id; }
    // Now, or once there is room.
    bool MayBringAnyOf(const std::vector<NonPlayerEntityId>& kinds) const;

protected:
    void Start() override;

private:
    bool IsOpen(const PopulationRow& row) const;
    bool Spawn(const PopulationRow& row, bool isAnimated);
    void OnDisabled(Entity& entity);

    Needed<const Config> _config;
    Needed<IGameActionsService> _actions;
    Needed<NonPlayerEntityFactory> _factory;
    Needed<Physics> _physics;
    Needed<IRandom> _random;

    RowName<"entitySpawnersSettings"> _settingsId;
    float _radius = 1;
    Vector2 _levels{0, 1}; // from the row's least, at 0, to its greatest, at 1
    const SpawnerRow* _settings = nullptr;
    std::vector<const PopulationRow*> _rows; // those that there are
    Refill _refill;
};
