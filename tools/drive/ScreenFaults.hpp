// What is wrong with the screen as it stands: texts that do not fit, buttons that no finger can reach.
#pragma once

#include <string>
#include <vector>

class Scope;
class World;

// Of the topmost popup; without one, of all that lies over the game.
std::vector<std::string> FindScreenFaults(Scope& scope, World& world);
