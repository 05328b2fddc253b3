#include "game/hud/InteractButton.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/widgets/Button.hpp"

void InteractButton::Describe(Fields<InteractButton>& fields)
{
    fields.Add<&InteractButton::_button>("button");
    fields.Add<&InteractButton::_icon>("icon");
}

void InteractButton::Awake()
{
    _button->tapped.AddListener<&InteractButton::OnTapped>(this);
    _events->AddListener<&InteractButton::OnShow>(this);
    _events->AddListener<&InteractButton::OnHide>(this);
    _button->GetObject().SetLocalScale({0, 0});
    _button->GetObject().SetActive(false);
}

void InteractButton::OnShow(const ShowManualInteractableEvent& event)
{
    _use = event.use;
    _icon->SetSprite(GetInteractionIcon(event.manualInteractableId));
    SetShown(true);
}

void InteractButton::OnTapped()
{
    if (_isShown && _use)
        _use();
}

void InteractButton::SetShown(bool isShown)
{
    if (std::exchange(_isShown, isShown) == isShown)
        return;
    GameObject& button = _button->GetObject();
    button.SetActive(true);
    _motion.Stop();
    _motion = _tweens->Play(*this, ScaleTo(button, isShown ? 1 : 0), 0.22f, isShown ? Ease::OutBack : Ease::InQuad)
                  .On(Clock::Frame);
    if (!isShown)
        _motion.Then([&button] { button.SetActive(false); });
}
