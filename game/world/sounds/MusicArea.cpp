#include "game/world/sounds/MusicArea.hpp"

#include "engine/audio/Music.hpp"
