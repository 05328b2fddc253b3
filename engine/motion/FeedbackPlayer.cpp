#include "engine/motion/FeedbackPlayer.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/ui/RectTransform.hpp"

void FeedbackPlayer::Describe(Fields<FeedbackPlayer>& fields)
{
    fields.Add<&FeedbackPlayer::_feedback>("feedback");
    fields.Add<&FeedbackPlayer::_target>("target").Optional();
    fields.Add<&FeedbackPlayer::isAllowed>("allowed");
    fields.Add<&FeedbackPlayer::_playsWhenEnabled>("playsWhenEnabled");
}

void FeedbackPlayer::OnEnable()
{
    if (_playsWhenEnabled)
        Play();
}

void FeedbackPlayer::OnDisable()
{
    RestoreInitialValues();
}

void FeedbackPlayer::Play(float strength)
{
    RestoreInitialValues();
    if (!isAllowed)
        return;
    const bool isOnScreen = GetObject().Find<RectTransform>() != nullptr;
    _playing = _feedbacks->Play(*this, _feedback,
                                {.at = isOnScreen ? std::nullopt : std::optional(GetObject().GetPosition()),
                                 .object = _target ? _target.Get() : &GetObject(),
                                 .strength = strength});
}
