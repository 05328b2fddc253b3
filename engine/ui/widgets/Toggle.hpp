// A switch that a tap turns on and off: music, a tab, a check box.
#pragma once

#include "engine/base/Signal.hpp"
#include "engine/ui/Pointer.hpp"
#include "engine/ui/UiPart.hpp"

class UiStates;

class Toggle : public UiPart, public IPointerClick
{
public:
    static void Describe(Fields<Toggle>& fields);

    // The player has turned it.
    Signal<bool> changed;

    bool IsOn() const { return _isOn; }
    // Nobody is told.
    void SetOn(bool isOn);

    void OnPointerClick(const PointerEvent& event) override;

protected:
    void Awake() override { SetOn(_isOn); }

private:
    Ref<GameObject> _on, _off; // one of them shows
    Ref<UiStates> _states;     // "On" and "Off", for those that change more
    bool _isOn = false;
};

// Lets exactly one of the toggles below its object be on: tabs, a choice.
class ToggleGroup : public UiPart
{
public:
    static void Describe(Fields<ToggleGroup>& fields);

    // The player has chosen another one, by its place from 0.
    Signal<int> chosen;

    // Nobody is told.
    void SetChosen(int chosen);

protected:
    void Start() override { SetChosen(_chosen); }

private:
    friend class Toggle;
    void Choose(Toggle& toggle);

    int _chosen = 0;
};
