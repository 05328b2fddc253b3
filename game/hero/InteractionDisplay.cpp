#include "game/hero/InteractionDisplay.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/widgets/Button.hpp"

namespace
{
constexpr float PopTime = 0.22f, BurstTime = 0.5f;
}

void InteractionDisplay::Describe(Fields<InteractionDisplay>& fields)
{
    fields.Add<&InteractionDisplay::_bubble>("bubble");
    fields.Add<&InteractionDisplay::_icon>("icon");
    fields.Add<&InteractionDisplay::_ring>("ring");
    fields.Add<&InteractionDisplay::_ringFill>("ringFill");
}

void InteractionDisplay::Awake()
{
    _bubble->tapped.AddListener<&InteractionDisplay::OnTapped>(this);
    _bubble->GetObject().SetLocalScale({0, 0});
    _bubble->GetObject().SetActive(false);
    _ring->SetActive(false);
}

void InteractionDisplay::LateUpdate()
{
    _bubble->GetObject().SetPosition(_bubbleAt);
    _ring->SetPosition(_ringAt);
}

void InteractionDisplay::Scale(GameObject& object, Tween& motion, bool isShown)
{
    motion.Stop();
    object.SetActive(true);
    motion = _tweens->Play(*this, ScaleTo(object, isShown ? 1 : 0), PopTime, isShown ? Ease::OutBack : Ease::InQuad)
                 .On(Clock::Frame); // it goes while a window holds the game
    if (!isShown)
        motion.Then([&object] { object.SetActive(false); });
}

void InteractionDisplay::ShowBubble(Vector2 position, const std::string& icon)
{
    _bubbleAt = position;
    _icon->SetSprite(icon);
    if (!std::exchange(_isBubbleShown, true))
        Scale(_bubble->GetObject(), _bubbleMotion, true);
}

void InteractionDisplay::HideBubble()
{
    if (std::exchange(_isBubbleShown, false))
        Scale(_bubble->GetObject(), _bubbleMotion, false);
}

void InteractionDisplay::ShowRing(Vector2 position, float part)
{
    _ringAt = position;
    _ringFill->SetFillAmount(std::min(part, 1.0f));
    if (std::exchange(_isRingShown, true))
        return;
    _ringMotion.Stop();
    _ring->SetActive(true);
    _ring->SetLocalScale({1, 1});
}

void InteractionDisplay::HideRing()
{
    if (std::exchange(_isRingShown, false))
        Scale(*_ring, _ringMotion, false);
}

void InteractionDisplay::CompleteRing()
{
    _isRingShown = false;
    _ringMotion.Stop();
    _ringMotion = _tweens
                      ->Play(*this, Sequence()
                                        .Append(ScaleTo(*_ring, 1.5f), BurstTime / 2, Ease::OutSine)
                                        .Append(ScaleTo(*_ring, 0), BurstTime / 2, Ease::InSine)
                                        .Call([this] { _ring->SetActive(false); }))
                      .On(Clock::Frame);
}
