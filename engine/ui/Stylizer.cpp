#include "engine/ui/Stylizer.hpp"

#include "engine/ui/UiPart.hpp"
#include "engine/ui/UiScreen.hpp"
