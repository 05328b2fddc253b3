// Shows a mark under the first finger, for recordings. It stands on a canvas over the screen.
#pragma once

#include "engine/input/Input.hpp"
#include "engine/ui/UiPart.hpp"

class TouchMarker : public UiPart
{
public:
    void Construct(Input& input) { _input = &input; }
    static void Describe(Fields<TouchMarker>& fields);
    static void Enter(ComponentTypes& types);

protected:
    void Update() override;

private:
    Input* _input = nullptr;
    Ref<GameObject> _mark;
};
