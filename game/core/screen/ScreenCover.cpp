#include "game/core/screen/ScreenCover.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "game/core/screen/ScreenTransitionService.hpp"

void ScreenCover::Construct()
{
    _transitions->SetCover(_type, *this);
}

void ScreenCover::Describe(Fields<ScreenCover>& fields)
{
    fields.Add<&ScreenCover::_type>("type");
}

Promise<> ScreenCover::Cover(float seconds)
{
    GetObject().SetActive(true);
    Show(0);
    return _tweens->Play(*this, [this](float part) { Show(part); }, seconds, Ease::Linear).On(Clock::Frame).WhenOver();
}

Promise<> ScreenCover::Uncover(float seconds)
{
    return _tweens->Play(
                      *this, [this](float part) { Show(1 - part); }, seconds, Ease::Linear)
        .On(Clock::Frame)
        .Then([this] { GetObject().SetActive(false); })
        .WhenOver();
}

void FadeCover::Show(float covered)
{
    GetObject().Get<CanvasGroup>().SetAlpha(covered);
}

void DoorCover::Describe(Fields<DoorCover>& fields)
{
    fields.Add<&DoorCover::_left>("left");
    fields.Add<&DoorCover::_right>("right");
    fields.Add<&DoorCover::_sign>("sign");
}

void DoorCover::Show(float covered)
{
    // Seen from the front, a door on its way is a narrower one.
    const float closed = std::max(Apply(Ease::OutBounce, std::min(covered / 0.85f, 1.0f)), 0.001f);
    _left->SetLocalScale({closed, 1});
    _right->SetLocalScale({closed, 1});
    _sign->SetAlpha(std::clamp((covered - 0.85f) / 0.15f, 0.0f, 1.0f));
}
