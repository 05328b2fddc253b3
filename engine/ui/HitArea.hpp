// Catches touches in its rectangle and shows nothing.
#pragma once

#include "engine/ui/Graphic.hpp"

class HitArea : public Graphic
{
protected:
    void FillMesh(UiMesh&) override {}
};
