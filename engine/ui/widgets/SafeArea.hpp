// Fills its parent, but for what a cut-out, round corners or gesture bars of the phone take from the screen.
//
//     "SafeArea": { "sides": ["Left", "Right"], "least": [20, 0, 20, 0] }
#pragma once

#include "engine/base/EnumNames.hpp"
#include "engine/ui/UiPart.hpp"

DEFINE_ENUM(Side, Left, Bottom, Right, Top);

class SafeArea : public UiPart
{
public:
    static void Describe(Fields<SafeArea>& fields);

    // How far its edges lie in from those of its parent, in units of the canvas.
    const Margins& GetInsets() const { return _insets; }

protected:
    void OnEnable() override;
    void Update() override { Fit(); }

private:
    void Fit();
    Margins FindInsets() const;

    std::vector<Side> _sides{Side::Left, Side::Bottom, Side::Right, Side::Top}; // those that heed it
    Margins _least, _extra; // an inset is the larger of the phone's and _least, plus _extra
    Margins _insets;
};
