// What the pages on tweens and on screens of other shapes do.
#pragma once

#include "engine/scene/Component.hpp"

class Display;
class RectTransform;
class Templates;
class Tweens;
class UiScreen;
class UiText;

// A row of the table below.
class EaseRow : public Component
{
public:
    static void Describe(Fields<EaseRow>& fields);

    void SetName(std::string_view name);
    RectTransform& GetDot() const { return *_dot; }

private:
    Ref<UiText> _name;
    Ref<RectTransform> _dot;
};

// One row for each ease: a dot that runs there and back by it.
class EaseTable : public Component
{
protected:
    void Awake() override;

private:
    Needed<Templates> _templates;
    Needed<Tweens> _tweens;
};

// Its Button gives the window another size.
class WindowButton : public Component
{
public:
    static void Describe(Fields<WindowButton>& fields);

protected:
    void Awake() override;

private:
    void Resize();

    Needed<Display> _display;
    Vector2 _size{1280, 720};
};

// Its Toggle pretends that the screen has a cut-out on its left and a bar for gestures below.
class CutOutSwitch : public Component
{
public:
    static void Describe(Fields<CutOutSwitch>& fields);

protected:
    void Update() override; // the screen may have another size by now
    void OnDestroy() override;

private:
    Needed<UiScreen> _screen;
    Ref<GameObject> _picture; // of what covers the screen
};
