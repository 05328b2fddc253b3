// Pictures a second, and the longest one of the last second, in a corner of the screen.
#pragma once

#include "engine/scene/Component.hpp"

class Clocks;
class Templates;
class UiText;

class FrameRateText : public Component
{
public:
    void Construct(const Clocks& clocks) { _clocks = &clocks; }
    static void Describe(Fields<FrameRateText>& fields);
    static void Enter(ComponentTypes& types);

protected:
    void Update() override;

private:
    const Clocks* _clocks = nullptr;
    Ref<UiText> _text;
    int _frames = 0;
    double _since = 0;
    float _longest = 0;
};

class FrameRateDisplay : public Owner
{
public:
    void Construct(Templates& templates) { _templates = &templates; }
    void SetShown(bool isShown);

private:
    Templates* _templates = nullptr;
    Ref<GameObject> _display;
};
