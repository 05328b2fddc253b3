// How often each game action counts as triggered when the game starts, by what the player's record tells of the past.
#pragma once

#include <vector>

class Config;
struct PlayerData;

// One count for each row, in the order of the table.
std::vector<int> CountPastGameActions(const Config& config, const PlayerData& record, int gearScore);
