// A place that the hero uses by a button: its owner says what a use does, and when there is one.
//
//     _place->used.AddListener<&TrunkBuilding::Open>(this);
//     _place->canInteract = false;
#pragma once

#include "engine/base/Signal.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Interaction.hpp"
#include "game/input/WorldTaps.hpp"

class ManualInteractable : public Component
{
public:
    bool canInteract = true;
    bool showsPrompt = true; // the bubble over it; the button shows in any case

    static void Describe(Fields<ManualInteractable>& fields);

    ManualInteractableId GetId() const { return _id; }
    // Where the bubble points to.
    Vector2 GetInteractionDisplayPosition() const { return GetObject().GetPosition() + _displayAt; }

    // The thing itself, or what stands there: a tap on it does what the button does.
    bool IsHit(const WorldTappedEvent& tap) const;

    Signal<> used;

private:
    ManualInteractableId _id = ManualInteractableId::None;
    Vector2 _displayAt{0, 1.6f}; // from its object
    Ref<GameObject> _thing;      // none: whatever the bubble points to
};
