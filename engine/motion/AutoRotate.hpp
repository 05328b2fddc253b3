// Turns its object all the time: rays behind a prize, the wheel of a mill.
#pragma once

#include "engine/scene/Component.hpp"

class Clocks;

class AutoRotate : public Component
{
public:
    float speed = 90;        // degrees a second, counter-clockwise
    bool isRealTime = false; // turns while the game stands still

    static void Describe(Fields<AutoRotate>& fields);

protected:
    void Update() override;

private:
    Needed<const Clocks> _clocks;
};
