// Shows while the hero stands at something he can use, with its picture, and uses it.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Interaction.hpp"

class Button;
class UiImage;

class InteractButton : public Component
{
public:
    static void Describe(Fields<InteractButton>& fields);

protected:
    void Awake() override;

private:
    void OnShow(const ShowManualInteractableEvent& event);
    void OnHide(const HideManualInteractableEvent&) { SetShown(false); }
    void OnTapped();
    void SetShown(bool isShown);

    Needed<EventManager> _events;
    Needed<Tweens> _tweens;
    Ref<Button> _button;
    Ref<UiImage> _icon;
    std::function<void()> _use;
    Tween _motion;
    bool _isShown = false;
};
