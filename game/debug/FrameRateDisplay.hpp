// Pictures a second, and the longest one of the last second, in a corner of the screen.
#pragma once

#include "engine/scene/Component.hpp"

class Clocks;
class Templates;
class UiText;

class FrameRateText : public Component
{
public:
    static void Describe(Fields<FrameRateText>& fields);

protected:
    void Update() override;

private:
    Needed<const Clocks> _clocks;
    Ref<UiText> _text;
    int _frames = 0;
    double _since = 0;
    float _longest = 0;
};

class FrameRateDisplay : public Owner
{
public:
    void SetShown(bool isShown);

private:
    Needed<Templates> _templates;
    Ref<GameObject> _display;
};
