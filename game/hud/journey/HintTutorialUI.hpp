// A line over the game that tells a new player what to do first. A new step types itself out, once he can act on it.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Input.hpp"
#include "game/contracts/Journey.hpp"

class HintTutorialService;
class InputService;
class Localization;
class UiText;

class HintTutorialUI : public Component
{
public:
    static void Describe(Fields<HintTutorialUI>& fields);

protected:
    void Awake() override;
    void Start() override;

private:
    void OnStepChanged(const HintTutorialCurrentStepChangedEvent&);
    void OnInputStateChanged(const InputStateChangedEvent& event);
    void ShowStep();
    void TypeStep();
    void SetShown(bool isShown);

    Needed<const HintTutorialService> _tutorial;
    Needed<const InputService> _input;
    Needed<Localization> _texts;
    Needed<EventManager> _events;
    Needed<Tweens> _tweens;
    Ref<UiText> _text;
    bool _isShown = false;
    bool _isStepToCome = false; // when the player can act again
    Tween _fade, _typing;
};
