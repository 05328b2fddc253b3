// Catches touches in its rectangle and shows nothing.
#pragma once

#include "engine/ui/Graphic.hpp"

class HitArea : public Graphic
{
public:
    static void Enter(ComponentTypes& types);

protected:
    void FillMesh(UiMesh&) override {}
};
