#include "game/hero/TrailhandInteractionController.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/scene/IfThere.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/actors/ManualInteractable.hpp"
#include "game/contracts/Haptics.hpp"
#include "game/hero/ITrailhandTrigger.hpp"
#include "game/hero/InteractionDisplay.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/input/InputService.hpp"
#include "game/input/PlayerInputController.hpp"

void TrailhandInteractionController::Describe(Fields<TrailhandInteractionController>& fields)
{
    fields.Add<&TrailhandInteractionController::_display>("display");
}

void TrailhandInteractionController::Awake()
{
    _actions->GetInteract().started.Listen(*this, [this] { Use(); });
    _display->tapped.AddListener<&TrailhandInteractionController::Use>(this);
    _events->Listen<WorldTappedEvent>(*this, [this](const WorldTappedEvent& tap) {
        if (_offered && _offered->IsHit(tap))
            Use();
    });
}

void TrailhandInteractionController::OnDestroy()
{
    Offer(nullptr);
}

// --- what he touches

void TrailhandInteractionController::OnContactEnter(const Contact& contact)
{
    const GameObject& object = contact.other.GetObject();
    if (auto* const automatic = object.FindInParents<IAutomaticInteractable>(Search::All))
    {
        if (_automatic && !automatic->CanInteract())
            return; // he goes on with the one that he is at
        _automatic = automatic;
        _timer = 0;
    }
    else if (auto* const place = object.FindInParents<ManualInteractable>(Search::All))
        _places.emplace_back(place);
}

void TrailhandInteractionController::OnContactExit(const Contact& contact)
{
    const GameObject& object = contact.other.GetObject();
    if (_automatic && _automatic == object.FindInParents<IAutomaticInteractable>(Search::All))
        _automatic = nullptr;
    const auto* const place = object.FindInParents<ManualInteractable>(Search::All);
    std::erase_if(_places, [&](const Ref<ManualInteractable>& each) { return !each || each.Get() == place; });
}

void TrailhandInteractionController::Update()
{
    const bool isInputEnabled = _inputs->IsPlayerInputEnabled();
    UpdateManual(isInputEnabled);
    UpdateAutomatic(isInputEnabled);
}

// --- by a button

// The one he is offered already has an advantage, so that it does not flicker halfway to another.
ManualInteractable* TrailhandInteractionController::FindNearest() const
{
    constexpr float Advantage = 0.3f;
    ManualInteractable* nearest = nullptr;
    float least = 0;
    for (const Ref<ManualInteractable>& place : _places)
    {
        if (!place || !place->canInteract)
            continue;
        const float distance = glm::distance(place->GetObject().GetPosition(), GetObject().GetPosition()) -
                               (place == _offered ? Advantage : 0);
        if (!nearest || distance < least)
        {
            nearest = place.Get();
            least = distance;
        }
    }
    return nearest;
}

void TrailhandInteractionController::UpdateManual(bool isInputEnabled)
{
    ManualInteractable* const place = isInputEnabled ? FindNearest() : nullptr;
    if (_offered.Get() != place)
        Offer(place);
    const bool hasBubble = place && place->showsPrompt;
    if (!hasBubble)
        _display->HideBubble();
    else if (!_hasBubble)
        _display->ShowBubble(place->GetInteractionDisplayPosition(), GetInteractionIcon(place->GetId()));
    _hasBubble = hasBubble;
}

void TrailhandInteractionController::Offer(ManualInteractable* place)
{
    const auto before = _offered ? _offered->GetId() : ManualInteractableId::None;
    _offered = place;
    _hasBubble = false;
    if (place)
        _events->Raise(
            ShowManualInteractableEvent{place->GetId(), IfThere<&TrailhandInteractionController::Use>(this)});
    else
        _events->Raise(HideManualInteractableEvent{before});
}

void TrailhandInteractionController::Use()
{
    if (!_offered)
        return;
    const ManualInteractableId id = _offered->GetId();
    EventManager& events = *_events;
    _offered->used.Notify();
    events.Ask(TriggerHapticsPresetEvent{HapticPreset::LightImpact});
    events.Raise(ManualInteractionPerformedEvent{id});
}

// --- by staying

void TrailhandInteractionController::UpdateAutomatic(bool isInputEnabled)
{
    IAutomaticInteractable* const place = _automatic.Get();
    if (!place || !isInputEnabled || !place->CanInteract())
    {
        _timer = 0;
        return _display->HideRing();
    }
    _timer += _clocks->GetDelta();
    const float part = _timer / std::max(_trailhand->GetTrailhandSettings().interactionTime, 0.01f);
    _display->ShowRing(place->GetInteractionDisplayPosition(), part);
    if (part < 1)
        return;
    _automatic = nullptr; // until he comes again
    _display->CompleteRing();
    place->Interact(*_trailhand);
}
