#include "game/core/popups/PopupMotion.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/CanvasGroup.hpp"

void PopupMotion::Describe(Fields<PopupMotion>& fields)
{
    fields.Add<&PopupMotion::_plate>("plate");
    fields.Add<&PopupMotion::_shown>("shown");
    fields.Add<&PopupMotion::_hidden>("hidden");
}

void PopupMotion::Awake()
{
    _scale = _plate->GetLocalScale();
}

void PopupMotion::PlayShow()
{
    _feedbacks->Play(*this, _shown);
    GetObject().Get<CanvasGroup>().SetAlpha(0);
    _plate->SetLocalScale(_scale * 0.8f);
    _movement = _tweens
                    ->Play(*this, Sequence()
                                      .Append(FadeTo(GetObject(), 1), FadeDuration, Ease::OutCubic)
                                      .Join(ScaleTo(*_plate, _scale), FadeDuration, Ease::OutBack))
                    .On(Clock::Frame);
}

Promise<> PopupMotion::PlayHide()
{
    _movement.Stop();
    _feedbacks->Play(*this, _hidden);
    GetObject().Get<CanvasGroup>().SetInteractable(false);
    _movement = _tweens
                    ->Play(*this, Sequence()
                                      .Append(FadeTo(GetObject(), 0), FadeDuration, Ease::OutQuad)
                                      .Join(ScaleTo(*_plate, _scale * 0.85f), FadeDuration, Ease::InQuad))
                    .On(Clock::Frame);
    return _movement.WhenOver();
}
