// What a scene of a level must not have twice: where the hero first appears, and places that are told apart by their
// names. Objects that are switched off do not count.
#pragma once

#include "engine/base/Problems.hpp"

class Prototype;

Problems ValidateLevelScene(const Prototype& scene, const std::string& file);
