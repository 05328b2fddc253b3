#include "game/levels/flying/FlyUIElement.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Motions.hpp"
#include "engine/motion/ObjectPools.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/render/SpriteRenderer.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/Canvas.hpp"
#include "engine/ui/UiImage.hpp"
#include "engine/ui/UiText.hpp"

#include <algorithm>

void FlyUIElement::Describe(Fields<FlyUIElement>& fields)
{
    fields.Add<&FlyUIElement::_image>("image").Optional();
    fields.Add<&FlyUIElement::_spriteRenderer>("sprite").Optional();
    fields.Add<&FlyUIElement::_amountText>("amount").Optional();
    fields.Add<&FlyUIElement::_isInUI>("isInUI");
    fields.Add<&FlyUIElement::_riseDistance>("riseDistance");
    fields.Add<&FlyUIElement::_riseDuration>("riseDuration", AtLeast(0));
    fields.Add<&FlyUIElement::_interval>("interval", AtLeast(0));
    fields.Add<&FlyUIElement::_textFadeDuration>("textFadeDuration", AtLeast(0));
    fields.Add<&FlyUIElement::_speed>("speed", AtLeast(0.1));
    fields.Add<&FlyUIElement::_flightDuration>("flightDuration", AtLeast(0));
    fields.Add<&FlyUIElement::_leaveDuration>("leaveDuration", AtLeast(0));
    fields.Add<&FlyUIElement::_flightEase>("flightEase");
}

void FlyUIElement::Awake()
{
    _scale = GetObject().GetLocalScale();
    _events->AddListener<&FlyUIElement::OnCameraTarget>(this);
}

void FlyUIElement::Fly(FlyUIElementData data)
{
    _data = std::move(data);
    _isFlying = true;
    const Canvas* const canvas = _data.target ? _data.target->FindInParents<Canvas>(Search::All) : nullptr;
    _isTargetOnScreen = canvas && !canvas->IsInWorld();
    if (_image)
        _image->SetSprite(_data.sprite);
    if (_spriteRenderer)
        _spriteRenderer->SetSprite(_data.sprite);
    if (_amountText)
    {
        _amountText->SetText(std::to_string(_data.amount));
        _amountText->SetColour(_amountText->GetColour().WithOpacity(1));
    }
    GetObject().SetLocalScale(Vector2(0));
    _movement = _tweens->Play(*this, Sequence().Pause(_data.delay).Call([this] { PopUp(); })).On(Clock::Frame);
}

void FlyUIElement::PopUp()
{
    GetObject().SetPosition((_data.source ? _data.source->GetPosition() : Vector2(0)) + _data.sourceOffset);
    _movement =
        _tweens
            ->Play(*this, Sequence()
                              .Append(ScaleTo(GetObject(), _scale), _riseDuration, Ease::OutBack)
                              .Join(MoveBy(GetObject(), _data.rise * _riseDistance), _riseDuration, Ease::OutBack)
                              .Pause(_interval)
                              .Call([this] { FlyToTarget(); }))
            .On(Clock::Frame);
}

// The screen moves over the world meanwhile, so a target on it is looked for in each frame.
void FlyUIElement::FlyToTarget()
{
    const Vector2 from = GetObject().GetPosition();
    constexpr float MostSeconds = 1; // the camera may be showing another place at the moment
    const float duration =
        _flightDuration > 0 ? _flightDuration : std::min(glm::length(GetTargetPosition() - from) / _speed, MostSeconds);
    _movement =
        _tweens
            ->Play(
                *this, [this, from](float part) { GetObject().SetPosition(Mix(from, GetTargetPosition(), part)); },
                duration, _flightEase)
            .On(_isInUI ? Clock::Frame : Clock::Game)
            .Then([this] { Arrive(); });
    if (_amountText)
        _textFade = _tweens->Play(*this, FadeTo(_amountText->GetObject(), 0), _textFadeDuration).On(Clock::Frame);
}

Vector2 FlyUIElement::GetTargetPosition() const
{
    if (!_data.target)
        return _data.targetOffset;
    const Vector2 target = _data.target->GetPosition() + _data.targetOffset;
    return _isTargetOnScreen && !_isInUI ? _view->ToWorld(target) : target;
}

void FlyUIElement::Arrive()
{
    if (_data.arrived)
        _data.arrived();
    _movement = _tweens->Play(*this, ScaleTo(GetObject(), 0), _leaveDuration)
                    .On(_isInUI ? Clock::Frame : Clock::Game)
                    .Then([this] { Leave(); });
}

void FlyUIElement::Leave()
{
    _pools->Return(GetObject());
}

void FlyUIElement::OnDisable()
{
    _movement.Stop();
    _textFade.Stop();
    if (std::exchange(_isFlying, false) && _data.ended)
        std::exchange(_data.ended, nullptr)();
}

// The camera shows something, and what it would fly to is hidden.
void FlyUIElement::OnCameraTarget(const SetCameraTargetEvent& event)
{
    if (event.hidesHud && _isFlying && (_isInUI || _isTargetOnScreen))
        Leave();
}
