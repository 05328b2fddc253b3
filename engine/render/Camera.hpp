// Looks at the place of its object. The camera that was switched on last fills the screen.
#pragma once

#include "engine/scene/Component.hpp"

class WorldView;

class Camera : public Component
{
public:
    // World units from the bottom to the top of the screen; 11.25 shows one unit as 64 pixels at 720 lines.
    float height = 11.25f;
    // What is to be seen from side to side in any case: a narrow screen shows more above and below for it.
    float width = 0;
    // The land beyond is never shown; empty for no limit.
    Rect limits;

    static void Describe(Fields<Camera>& fields);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    Needed<WorldView> _view;
};
