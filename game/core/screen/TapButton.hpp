// Something to tap. It gives way under the finger, and does nothing while a canvas group around it is not interactable.
#pragma once

#include "engine/base/Signal.hpp"
#include "engine/scene/Component.hpp"
#include "engine/ui/Pointer.hpp"

class TapButton : public Component, public IPointerPress, public IPointerClick
{
public:
    static void Describe(Fields<TapButton>& fields);

    Signal<> tapped;

    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override;
    void OnPointerClick(const PointerEvent&) override;

private:
    float _pressedScale = 0.94f;
};
