// Small parts of popup templates and of the scene they open in.
#pragma once

#include "engine/scene/Component.hpp"
#include "engine/ui/Pointer.hpp"

class PopupService;

// Popups are put under its object.
class PopupRoot : public Component
{
public:
    void Construct(PopupService& popups);
};

// A tap hides the popup that it is in.
class PopupCloseButton : public Component, public IPointerClick
{
public:
    void OnPointerClick(const PointerEvent&) override;
};
