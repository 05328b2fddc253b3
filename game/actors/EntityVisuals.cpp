#include "game/actors/EntityVisuals.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Flasher.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/actors/Entity.hpp"
#include "game/actors/EntityHealth.hpp"
#include "game/actors/EntityMovement.hpp"

namespace
{
constexpr Colour Hurt{1, 0, 0, 1}, Healed{0, 1, 0, 1};
constexpr float PunchScale = 0.4f, PunchTime = 0.1f;
constexpr Colour Dead{0.78f, 0.74f, 0.84f, 1}; // multiplies it
constexpr float FadeAway = 0.9f;               // seconds
} // namespace

void EntityVisuals::Describe(Fields<EntityVisuals>& fields)
{
    fields.Add<&EntityVisuals::_animator>("animator").Optional();
    fields.Add<&EntityVisuals::_figure>("figure").Optional();
}

void EntityVisuals::Awake()
{
    if (!_animator)
        _animator = GetObject().FindInChildren<Animator>(Search::All);
    if (!_figure)
        _figure = GetObject().FindInChildren<Figure>(Search::All);
    if (!_animator)
        throw std::logic_error("An actor needs an Animator to be seen.");
    _originalScale = GetObject().GetLocalScale();
}

void EntityVisuals::OnEnable()
{
    _entity->killed.AddListener<&EntityVisuals::OnKilled>(this);
    _entity->flashed.AddListener<&EntityVisuals::DoFlash>(this);
    _health->healthChanged.AddListener<&EntityVisuals::OnHealthChanged>(this);
}

void EntityVisuals::OnDisable()
{
    _entity->killed.RemoveListener<&EntityVisuals::OnKilled>(this);
    _entity->flashed.RemoveListener<&EntityVisuals::DoFlash>(this);
    _health->healthChanged.RemoveListener<&EntityVisuals::OnHealthChanged>(this);
}

void EntityVisuals::OnKilled()
{
    _animator->Play(EntityAnimation::Death);
    if (_figure && _entity->GetEntityType() != EntityType::Trailhand)
        _tweens->Play(*this, [this](float part) { _figure->colour = Mix(Colour(), Dead, part); }, FadeAway);
}

void EntityVisuals::OnHealthChanged(int previous, int current, Component*)
{
    if (current != previous)
        DoFlash(current < previous ? Hurt : Healed);
}

void EntityVisuals::LateUpdate()
{
    _animator->SetBool(EntityAnimation::IsRunning, _movement->GetGait() != Vector2(0));
    UpdateLookDirection();
    ShowDirection();
}

void EntityVisuals::UpdateLookDirection()
{
    if (const float x = _movement->GetGait().x; x != 0)
        _isLookingRight = x > 0;
}

void EntityVisuals::ShowDirection()
{
    // A figure turns by itself, with a little delay; anything else is mirrored.
    const bool isMirrored = !_figure && !_isLookingRight;
    if (_figure)
        _figure->SetLooksLeft(!_isLookingRight);
    GetObject().SetLocalScale(_originalScale * Vector2(isMirrored ? -1 : 1, 1) * (1 + _scaleAdd));
}

void EntityVisuals::SetLookDirection(bool isLookingRight)
{
    if (!_forceLookReasons.IsHeld())
        _isLookingRight = isLookingRight;
}

void EntityVisuals::DoFlash(const Colour& colour)
{
    GetBody().GetOrAdd<Flasher>().Flash(colour, FlashDuration);
}

void EntityVisuals::DoScalePunch()
{
    _scalePunch.Complete();
    const auto swell = [this](float part) {
        _scaleAdd = PunchScale * part;
    };
    _scalePunch = _tweens->Play(*this, swell, PunchTime).Repeat(2, Rounds::BackAndForth);
}
