// Shows a mark under the first finger, for recordings. It stands on a canvas over the screen.
#pragma once

#include "engine/input/Input.hpp"
#include "engine/ui/UiPart.hpp"

class TouchMarker : public UiPart
{
public:
    static void Describe(Fields<TouchMarker>& fields);

protected:
    void Update() override;

private:
    Needed<Input> _input;
    Ref<GameObject> _mark;
};
