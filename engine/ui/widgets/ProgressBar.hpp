// A bar that fills from the left, and a slider that a finger sets.
#pragma once

#include "engine/base/Signal.hpp"
#include "engine/ui/Pointer.hpp"
#include "engine/ui/UiPart.hpp"

class ProgressBar : public UiPart
{
public:
    using Base = ProgressBar;
    static void Describe(Fields<ProgressBar>& fields);

    float GetPart() const { return _part; }
    void SetPart(float part); // 0 to 1

protected:
    void Awake() override { Show(); }
    virtual void Show();

private:
    Ref<RectTransform> _fill; // reaches as far; it is held by its anchors and margins
    float _part = 0;
};

class Slider : public ProgressBar, public IPointerPress, public IPointerDrag
{
public:
    static void Describe(Fields<Slider>& fields);

    // The player has moved it.
    Signal<float> changed;

    float GetValue() const { return _value; }
    // Nobody is told.
    void SetValue(float value);
    void SetRange(float least, float most);

    void OnPointerDown(const PointerEvent& event) override { Follow(event); }
    void OnDrag(const PointerEvent& event) override { Follow(event); }

protected:
    void Awake() override { SetValue(_value); }
    void Show() override;

private:
    void Follow(const PointerEvent& event);

    Ref<RectTransform> _knob;
    float _least = 0, _most = 1;
    float _step = 0; // only multiples of it above the least; 0 for any value
    float _value = 0;
};
