// A place that the hero uses by a button: its owner says what a use does, and when there is one.
//
//     _place->used.AddListener<&TrunkBuilding::Open>(this);
//     _place->canInteract = false;
#pragma once

#include "engine/base/Signal.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Interaction.hpp"

class ManualInteractable : public Component
{
public:
    bool canInteract = true;
    bool showsPrompt = true; // the bubble over it; the button shows in any case

    static void Describe(Fields<ManualInteractable>& fields);

    ManualInteractableId GetId() const { return _id; }
    // Where the bubble points to.
    Vector2 GetInteractionDisplayPosition() const { return GetObject().GetPosition() + _displayAt; }

    Signal<> used;

private:
    ManualInteractableId _id = ManualInteractableId::None;
    Vector2 _displayAt{0, 1.6f}; // from its object
};
