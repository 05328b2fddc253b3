#include "engine/render/DrawGroup.hpp"
