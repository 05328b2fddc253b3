#include "engine/ui/RectMask.hpp"

#include "engine/ui/UiPart.hpp"
#include "engine/ui/UiScreen.hpp"
