#include "game/hero/InteractionDisplay.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "game/hero/body/TrailhandStateController.hpp"

namespace
{
constexpr float PopTime = 0.22f, BurstTime = 0.5f;

// The room of the hero's face and of what stands over his hat, from his feet on.
constexpr Rect HeadOnFoot{{-0.7f, 1}, {0.7f, 2.6f}}, HeadInSaddle{{-0.7f, 1.7f}, {0.7f, 3.3f}};
constexpr Vector2 BubbleSize{1.5f, 1.4f};
constexpr float SpeedAside = 10; // of the way that is left, each second

// The shortest way up or aside.
Vector2 FindWayOut(const Rect& bubble, const Rect& room)
{
    if (!bubble.Overlaps(room))
        return {0, 0};
    const float left = room.min.x - bubble.max.x, right = room.max.x - bubble.min.x, up = room.max.y - bubble.min.y;
    const float aside = right < -left ? right : left;
    return up < std::abs(aside) ? Vector2(0, up) : Vector2(aside, 0);
}
} // namespace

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
    _aside = Mix(_aside, FindAside(), 1 - std::exp(-SpeedAside * _clocks->GetDelta(Clock::Frame)));
    _bubble->GetObject().SetPosition(_bubbleAt + _aside);
    _ring->SetPosition(_ringAt);
}

Vector2 InteractionDisplay::FindAside() const
{
    const Vector2 feet = _hero->GetObject().GetPosition();
    const Rect& head = _hero->IsUsingHorse() ? HeadInSaddle : HeadOnFoot;
    return FindWayOut(Rect::FromSize(_bubbleAt - Vector2(BubbleSize.x / 2, 0), BubbleSize),
                      {feet + head.min, feet + head.max});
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
    if (std::exchange(_isBubbleShown, true))
        return;
    _aside = FindAside();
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
