#include "engine/render/Stirrer.hpp"

#include "engine/render/WorldView.hpp"
