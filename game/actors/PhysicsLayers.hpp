// The layers of content/settings/layers.json that the rules of the game name.
#pragma once

namespace PhysicsLayers
{
constexpr int Water = 4;
constexpr int Obstacles = 6;
constexpr int Trailhand = 7;
constexpr int Triggers = 8;
constexpr int Cattle = 9;
constexpr int Predators = 10;
constexpr int CattleCharge = 11;
constexpr int TrailhandInteractionCheckers = 12;
constexpr int TrailhandInteractionTriggers = 13;
constexpr int Enemies = 14;
constexpr int Items = 15;
constexpr int LevelBounds = 17;
constexpr int CattleAttached = 18;
constexpr int PredatorsCharge = 19;
constexpr int EnemiesCharge = 20;
constexpr int Hitboxes = 22;
constexpr int EntityDetectors = 24;
constexpr int AutoLootable = 25;
} // namespace PhysicsLayers
