#include "engine/input/Input.hpp"

const Touch* Input::FindTouch(TouchId id) const
{
    const auto found =
        std::find_if(_touches.begin(), _touches.end(), [&](const Touch& touch) { return touch.id == id; });
    return found == _touches.end() ? nullptr : &*found;
}

void Input::Take(TouchId id)
{
    if (const Touch* const touch = FindTouch(id))
        const_cast<Touch*>(touch)->isTaken = true;
}

void Input::LetGo()
{
    _events.clear();
    for (std::size_t key = 0; key < KeyCount; ++key)
        if (_pressed[key])
            ReleaseKey(static_cast<Key>(key));
    for (Touch& touch : _touches)
        if (touch.phase != TouchPhase::Ended)
        {
            touch.isCancelled = true;
            EndTouch(touch.finger);
        }
}

void Input::NextFrame()
{
    ++_frame;
    std::erase_if(_touches, [](const Touch& touch) { return touch.phase == TouchPhase::Ended; });
    for (Touch& touch : _touches)
    {
        touch.phase = TouchPhase::InProgress;
        touch.moved = Vector2(0);
    }
    _changed.reset();
    _typed.reset();
    _text.clear();
    _wheel = 0;

    for (Event& event : _events)
        if (MustWait(event))
            _late.push_back(std::move(event));
        else
            Apply(event);
    _events.swap(_late);
    _late.clear();
}

Touch* Input::FindDown(std::int64_t finger)
{
    for (Touch& touch : _touches)
        if (touch.finger == finger && touch.phase != TouchPhase::Ended)
            return &touch;
    return nullptr;
}

// A press and its release never fall into one frame, nor does what comes after something that waits.
bool Input::MustWait(const Event& event)
{
    const bool isBehind = std::any_of(_late.begin(), _late.end(), [&](const Event& late) {
        return late.source == event.source && late.IsOfKey() == event.IsOfKey() &&
               late.IsOfTouch() == event.IsOfTouch();
    });
    if (isBehind)
        return true;
    if (event.IsOfKey())
        return _changed[static_cast<std::size_t>(event.source)] &&
               _pressed[static_cast<std::size_t>(event.source)] != (event.kind == Kind::Press);
    const Touch* const touch = event.IsOfTouch() ? FindDown(event.source) : nullptr;
    return touch && touch->phase == TouchPhase::Began;
}

void Input::Apply(Event& event)
{
    const auto key = static_cast<std::size_t>(event.source);
    switch (event.kind)
    {
    case Kind::Press:
        _changed[key] = _changed[key] || !_pressed[key];
        _pressed[key] = true;
        _typed[key] = true;
        break;
    case Kind::Release:
        _changed[key] = _pressed[key];
        _pressed[key] = false;
        _taken[key] = false;
        break;
    case Kind::Text:
        _text += event.text;
        break;
    case Kind::Wheel:
        _wheel += event.turns;
        _wheelPlace = event.position;
        break;
    default:
        ApplyToTouch(event);
    }
}

void Input::ApplyToTouch(const Event& event)
{
    Touch* const touch = FindDown(event.source);
    if (event.kind == Kind::Begin)
    {
        if (touch)
            return;
        Touch& begun = _touches.emplace_back();
        begun.id = ++_lastTouch;
        begun.position = begun.start = event.position;
        begun.finger = event.source;
    }
    else if (touch && event.kind == Kind::Move)
    {
        touch->moved += event.position - touch->position;
        touch->position = event.position;
    }
    else if (touch)
        touch->phase = TouchPhase::Ended;
}
