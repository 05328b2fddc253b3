#include "engine/ui/widgets/Joystick.hpp"

#include "engine/base/Fields.hpp"
#include "engine/input/Input.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/UiPart.hpp"
#include "engine/ui/UiScreen.hpp"

void Joystick::Describe(Fields<Joystick>& fields)
{
    fields.Add<&Joystick::_area>("area").Optional();
    fields.Add<&Joystick::_base>("base");
    fields.Add<&Joystick::_handle>("handle");
    fields.Add<&Joystick::_look>("look").Optional();
    fields.Add<&Joystick::_radius>("radius", AtLeast(1));
    fields.Add<&Joystick::_areaRadius>("areaRadius");
    fields.Add<&Joystick::_idleAlpha>("idleAlpha", AtLeast(0), AtMost(1));
    fields.Add<&Joystick::_heldAlpha>("heldAlpha", AtLeast(0), AtMost(1));
    fields.Add<&Joystick::_deadZone>("deadZone", AtLeast(0), AtMost(1));
    fields.Add<&Joystick::_isDigital>("digital");
    fields.Add<&Joystick::_followsFinger>("followsFinger");
    fields.Add<&Joystick::_returns>("returns");
}

void Joystick::Awake()
{
    _home = _base->GetAnchoredPosition();
    if (_look)
        _look->SetAlpha(_idleAlpha);
}

float Joystick::GetRadius() const
{
    return _radius * glm::length(_base->GetObject().GetAffine().x);
}

Vector2 Joystick::GetValue() const
{
    if (!IsHeld())
        return {0, 0};
    const Vector2 value = (_handle->GetObject().GetPosition() - _base->GetObject().GetPosition()) / GetRadius();
    if (glm::length(value) < _deadZone)
        return {0, 0};
    return _isDigital ? Normalised(value) : value;
}

void Joystick::Update()
{
    if (const Touch* const touch = _input->FindTouch(_touch))
    {
        if (touch->phase == TouchPhase::Ended)
            LetGo();
        else
            Follow(touch->position);
        return;
    }
    if (IsHeld()) // the finger is gone without a word
        LetGo();
    for (const Touch& touch : _input->GetTouches())
    {
        const bool isFree = touch.phase == TouchPhase::Began || !touch.isTaken;
        if (isFree && touch.phase != TouchPhase::Ended && IsStart(touch.position))
            return Begin(touch);
    }
}

bool Joystick::IsStart(Vector2 position) const
{
    const bool isInArea =
        _areaRadius ? glm::distance(position, _base->GetObject().GetPosition()) < *_areaRadius / _radius * GetRadius()
                    : _area && _area->Contains(position);
    if (!isInArea && !_base->Contains(position))
        return false;
    const auto hits = GetScreen().FindAt(position);
    return hits.empty() || hits.front()->IsWithin(GetObject());
}

void Joystick::Begin(const Touch& touch)
{
    _touch = touch.id;
    _input->Take(touch.id);
    if (_look)
        _look->SetAlpha(_heldAlpha);
    if (_followsFinger)
        _base->GetObject().SetPosition(touch.position);
    _handle->GetObject().SetPosition(_base->GetObject().GetPosition());
    started.Notify();
}

void Joystick::Follow(Vector2 position)
{
    const Vector2 middle = _base->GetObject().GetPosition(), way = position - middle;
    const float length = glm::length(way), most = GetRadius();
    _handle->GetObject().SetPosition(length > most ? middle + way * (most / length) : position);
}

void Joystick::LetGo()
{
    _touch = 0;
    if (_look)
        _look->SetAlpha(_idleAlpha);
    if (_returns)
        _base->SetAnchoredPosition(_home);
    _handle->GetObject().SetPosition(_base->GetObject().GetPosition());
    ended.Notify();
}

void Joystick::OnDisable()
{
    if (std::exchange(_touch, 0) && !GetObject().IsDying())
    {
        _base->SetAnchoredPosition(_home);
        _handle->GetObject().SetPosition(_base->GetObject().GetPosition());
        if (_look)
            _look->SetAlpha(_idleAlpha);
    }
    UiPart::OnDisable();
}
