// For those who balance the game: what a herd is worth to the hero as he is now, in coins a second, when he fetches one
// load after the other and brings each to the nearest yard. It stands at the herd's spawner.
#pragma once

#include "engine/scene/GameObject.hpp"
#include "game/contracts/HeroServices.hpp"

class Config;
class GameplayManagementService;
class NonPlayerEntitySpawner;
class ObjectPools;
class PathFinder;
class UiText;
struct Path;
struct PopulationRow;

class CattleEffectivenessScoreDisplay : public Component
{
public:
    static void Describe(Fields<CattleEffectivenessScoreDisplay>& fields);
    // At every herd of the running level, or nowhere.
    static void Show(bool isShown, World& world, ObjectPools& pools, const Config& config);

private:
    using Herd = std::vector<const PopulationRow*>;

    static Herd GetHerd(const NonPlayerEntitySpawner& spawner, const Config& config);
    void Rate(Herd herd);
    void Measure(const Path& way, Vector2 yard);
    float GetTravelSpeed() const;
    float GetScore() const;

    Needed<const Config> _config;
    Needed<const IStatsService> _stats;
    Needed<const ITrailhandService> _trailhand;
    Needed<const GameplayManagementService> _gameplay;
    Needed<PathFinder> _paths;
    Ref<UiText> _text;
    Herd _herd;
    float _distance = 0; // to the nearest yard of those that answered
};
