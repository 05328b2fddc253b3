#include "game/hud/ToastMessageController.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/UiText.hpp"
#include "game/core/localization/Localization.hpp"
#include "game/core/popups/PopupService.hpp"

void ToastMessageController::Describe(Fields<ToastMessageController>& fields)
{
    fields.Add<&ToastMessageController::_toast>("toast");
    fields.Add<&ToastMessageController::_text>("text");
    fields.Add<&ToastMessageController::_fadeDuration>("fadeDuration", AtLeast(0));
    fields.Add<&ToastMessageController::_showDuration>("showDuration", AtLeast(0));
}

void ToastMessageController::Awake()
{
    Disable();
    _events->Take<&ToastMessageController::OnShowToastMessage>(this);
    _events->AddListener<&ToastMessageController::OnItemsPending>(this);
    ListenTo<GameLevelLoadedEvent>(*_events, *this, &ToastMessageController::Disable); // it never outlives a level
}

void ToastMessageController::OnShowToastMessage(const ShowToastMessageEvent& event)
{
    _text->SetText(event.customString.empty() ? _texts->Get(event.key) : event.customString);
    _animation.Stop();
    FindPlace();
    _toast->SetActive(true);
    _toast->Get<CanvasGroup>().SetAlpha(0);
    _animation = _tweens
                     ->Play(*this, Sequence()
                                       .Append(FadeTo(*_toast, 1), _fadeDuration, Ease::Linear)
                                       .Pause(event.showDuration > 0 ? event.showDuration : _showDuration)
                                       .Append(FadeTo(*_toast, 0), _fadeDuration, Ease::Linear)
                                       .Call([this] { Disable(); }))
                     .On(Clock::Frame);
}

void ToastMessageController::FindPlace()
{
    constexpr float AboveBags = 146, OnFrame = 32; // windows have neither sign nor button there
    _toast->Get<RectTransform>().SetAnchoredPosition({0, _popups->IsGameCovered() ? OnFrame : AboveBags});
}

void ToastMessageController::Disable()
{
    _animation.Stop();
    _toast->SetActive(false);
}
