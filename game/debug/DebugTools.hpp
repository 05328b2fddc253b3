// What testers have and players do not: cheats with their menu, keys for the speed of time, bug reports. The game knows
// nothing of this folder; a program that links it says so:
//
//     AddDebugTools(options);              // GameOptions, before StartGame
#pragma once

class CheatController;
class Engine;
struct GameOptions;

void AddDebugTools(GameOptions& options);

// Null before play has begun.
CheatController* FindCheats(Engine& engine);
