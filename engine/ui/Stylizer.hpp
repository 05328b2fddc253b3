// A look that many elements of the screens share, as a settings asset, and the component that puts it on its object.
#pragma once

#include "engine/assets/SettingsAssets.hpp"
#include "engine/base/Signal.hpp"
#include "engine/ui/UiPart.hpp"

class Style : public SettingsAsset
{
public:
    virtual void ApplyTo(GameObject& object) const = 0;
};

class Stylizer : public UiPart
{
public:
    static void Describe(Fields<Stylizer>& fields) { fields.Add<&Stylizer::_style>("style"); }

    // The object has its new look when they are told.
    Signal<> styleChanged;

    // Without one, the element keeps its last look.
    void SetStyle(const Style* style)
    {
        _style = style;
        if (!style)
            return;
        style->ApplyTo(GetObject());
        styleChanged.Notify();
    }

protected:
    void Awake() override { SetStyle(_style.Get()); }

private:
    SettingsRef<Style> _style;
};
