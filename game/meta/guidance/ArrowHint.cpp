#include "game/meta/guidance/ArrowHint.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/scene/Prototype.hpp"

namespace
{
constexpr float ArrowFadeTime = 0.5f;
constexpr float BounceTime = 0.75f; // one way
constexpr float BounceHeight = 0.5f, BounceScale = 1.25f;
} // namespace

void ArrowHint::Describe(Fields<ArrowHint>& fields)
{
    fields.Add<&ArrowHint::_arrow>("arrow");
    fields.Add<&ArrowHint::_shadow>("shadow");
    fields.Add<&ArrowHint::_shadowVisibleAlpha>("shadowVisibleAlpha", AtLeast(0), AtMost(1));
}

void ArrowHint::Awake()
{
    _events->AddListener<&ArrowHint::OnShowInteractable>(this);
    _events->AddListener<&ArrowHint::OnHideInteractable>(this);
    _events->AddListener<&ArrowHint::OnInteraction>(this);
    FadeTo(*_arrow, 0)(1);
    FadeTo(*_shadow, 0)(1);
}

Tween ArrowHint::FadeBothTo(float alpha)
{
    _fade.Stop();
    return _fade = _tweens->Play(*this, Sequence()
                                            .Append(FadeTo(*_arrow, alpha), ArrowFadeTime)
                                            .Join(FadeTo(*_shadow, alpha * _shadowVisibleAlpha), ArrowFadeTime));
}

void ArrowHint::Setup(const ArrowHintSettings& settings)
{
    _settings = settings;
    SetVisible(true);
}

void ArrowHint::Hide()
{
    _isOver = true;
    FadeBothTo(0).Then([this] { GetObject().Destroy(); });
}

void ArrowHint::SetVisible(bool isVisible)
{
    if (_isOver || _isVisible == isVisible)
        return;
    _isVisible = isVisible;
    FadeBothTo(isVisible ? 1 : 0);
}

// Another place took over: the hero has gone on.
void ArrowHint::OnShowInteractable(const ShowManualInteractableEvent& event)
{
    if (!IsAbout(ManualInteractableId::None) && _settings.shouldHideDuringInteraction)
        SetVisible(!IsAbout(event.manualInteractableId));
}

void ArrowHint::OnHideInteractable(const HideManualInteractableEvent& event)
{
    if (IsAbout(event.manualInteractableId) && _settings.shouldHideDuringInteraction)
        SetVisible(true);
}

void ArrowHint::OnInteraction(const ManualInteractionPerformedEvent& event)
{
    if (!IsAbout(event.manualInteractableId) || !_settings.shouldHideDuringInteraction)
        return;
    SetVisible(false);
    _isOver |= _settings.shouldStayHiddenAfterInteraction;
}

void ArrowHintAnimation::OnEnable()
{
    const Vector2 place = GetObject().GetLocalPosition(), scale = GetObject().GetLocalScale();
    _bounce = _tweens
                  ->Play(*this, Sequence()
                                    .Append(MoveTo(GetObject(), place + Vector2(0, BounceHeight)), BounceTime)
                                    .Join(ScaleTo(GetObject(), scale * BounceScale), BounceTime))
                  .Repeat(Tween::Forever, Rounds::BackAndForth);
}
