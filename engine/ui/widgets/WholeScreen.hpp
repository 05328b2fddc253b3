// Covers the whole screen, also where its parent keeps to the safe area: the dark or the picture behind a window.
#pragma once

#include "engine/ui/UiPart.hpp"

class WholeScreen : public UiPart
{
protected:
    void OnEnable() override;
    void Update() override { Fit(); }

private:
    void Fit();
};
