// A value from 0 to 1 on its way, for windows and covers that come and go. Its holder steps it once a frame.
#pragma once

#include "engine/base/Promise.hpp"

#include <algorithm>

class Glide
{
public:
    float Get() const { return _value; }

    // From where it is now. Resolves when it is there, or when it is sent elsewhere.
    Promise<> To(float target, float seconds)
    {
        const Promise<> earlier = std::exchange(_arrived, Promise<>());
        _target = target;
        _speed = seconds > 0 ? std::abs(target - _value) / seconds : 0;
        if (_speed == 0)
            _value = target;
        const Promise<> arrived = _arrived;
        earlier.Resolve();
        if (_value == _target)
            arrived.Resolve();
        return arrived;
    }

    void Step(float seconds)
    {
        if (_value == _target)
            return;
        const float way = _speed * seconds;
        _value = std::clamp(_target, _value - way, _value + way);
        if (_value == _target)
            _arrived.Resolve();
    }

private:
    float _value = 0;
    float _target = 0;
    float _speed = 0; // in a second
    Promise<> _arrived;
};
