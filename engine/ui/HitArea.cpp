#include "engine/ui/HitArea.hpp"

#include "engine/ui/Graphic.hpp"
#include "engine/ui/UiPart.hpp"
#include "engine/ui/UiScreen.hpp"
