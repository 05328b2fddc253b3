#include "engine/render/Camera.hpp"

#include "engine/render/WorldView.hpp"
