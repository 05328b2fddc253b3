// The base of components that live in a rectangle of the user interface: pictures, texts, layouts, widgets. Its object
// is given a RectTransform if it has none.
#pragma once

#include "engine/ui/RectTransform.hpp"

class UiPart : public Component
{
public:
    RectTransform& GetRectTransform() const
    {
        if (!_rectTransform)
            _rectTransform = &GetObject().GetOrAdd<RectTransform>();
        return *_rectTransform;
    }
    Vector2 GetSize() const { return GetRectTransform().GetSize(); }
    UiScreen& GetScreen() const { return *_screen; }

protected:
    // Who overrides these calls them too.
    void OnEnable() override;
    void OnDisable() override;

    // The rectangle has another size.
    virtual void OnResized() {}

    void MarkLayoutDirty() const { GetRectTransform().MarkLayoutDirty(); }

private:
    friend class RectTransform;

    Needed<UiScreen> _screen;
    mutable RectTransform* _rectTransform = nullptr;
};
