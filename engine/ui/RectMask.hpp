// Shows what is below its object only inside its rectangle, which must not be turned.
#pragma once

#include "engine/ui/UiPart.hpp"

class RectMask : public UiPart
{
};
