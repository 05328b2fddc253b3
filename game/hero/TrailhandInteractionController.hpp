// What the hero can use where he stands. Of the places with a button he is offered the nearest, and a tap on the thing
// itself will do as well; a chest opens once he has stayed with it for a moment. While the player cannot act, nothing
// is offered, and afterwards it is there again.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/physics/ContactListener.hpp"
#include "engine/scene/GameObject.hpp"

class Clocks;
class IAutomaticInteractable;
class InputService;
class InteractionDisplay;
class ManualInteractable;
class PlayerInputController;
class TrailhandEntity;

class TrailhandInteractionController : public Component, public ContactListener
{
public:
    static void Describe(Fields<TrailhandInteractionController>& fields);

    // For the key, the button on the screen and the bubble over the place.
    void Use();

    void OnContactEnter(const Contact& contact) override;
    void OnContactExit(const Contact& contact) override;

protected:
    void Awake() override;
    void Update() override;
    void OnDestroy() override;

private:
    ManualInteractable* FindNearest() const;
    void UpdateManual(bool isInputEnabled);
    void Offer(ManualInteractable* place);
    void UpdateAutomatic(bool isInputEnabled);

    Needed<TrailhandEntity> _trailhand;
    Needed<EventManager> _events;
    Needed<InputService> _inputs;
    Needed<PlayerInputController> _actions;
    Needed<const Clocks> _clocks;
    Ref<InteractionDisplay> _display;

    std::vector<Ref<ManualInteractable>> _places; // that he touches
    Ref<ManualInteractable> _offered;
    bool _hasBubble = false;
    Ref<IAutomaticInteractable> _automatic; // none once it was used
    float _timer = 0;
};
