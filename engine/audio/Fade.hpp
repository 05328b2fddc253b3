// A volume on its way to another.
#pragma once

#include <algorithm>

class Fade
{
public:
    explicit Fade(float value = 1) : _value(value), _target(value) {}

    float Get() const { return _value; }
    bool IsOver() const { return _left <= 0; }

    void To(float target, float seconds)
    {
        _target = target;
        _left = seconds;
        if (seconds <= 0)
            _value = target;
    }
    void Step(float seconds)
    {
        _value = seconds < _left ? _value + (_target - _value) * seconds / _left : _target;
        _left = std::max(_left - seconds, 0.0f);
    }

private:
    float _value;
    float _target;
    float _left = 0; // seconds
};
