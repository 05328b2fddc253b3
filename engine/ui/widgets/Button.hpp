// Something to tap. It sinks while a finger is on it, and greys while it cannot be used; it tells of taps then as well,
// so that the game can say why not.
//
//     _craft->tapped.AddListener<&Workshop::Craft>(this);
//     _craft->refused.AddListener<&Workshop::SayWhatIsMissing>(this);
//
// What it shows stands below its object: a plate that catches touches, and on it the content.
#pragma once

#include "engine/base/Signal.hpp"
#include "engine/ui/Pointer.hpp"
#include "engine/ui/UiPart.hpp"

class RoundedPolygon;

class Button : public UiPart, public IPointerPress, public IPointerClick
{
public:
    static void Describe(Fields<Button>& fields);

    Signal<> tapped;
    Signal<> refused; // tapped while it is grey
    Signal<> pressed; // a finger went down on it, whether it is grey or not

    bool IsInteractable() const { return _isInteractable; }
    void SetInteractable(bool isInteractable);
    bool IsPressed() const { return _isPressed; }

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;

protected:
    void Awake() override;
    void OnDisable() override;

private:
    void SetPressed(bool isPressed);

    Ref<RoundedPolygon> _plate; // its upper edge sinks, and the lip is hidden as far
    Ref<GameObject> _content;   // sinks along
    float _sinks = 4;
    bool _isInteractable = true;
    bool _isPressed = false;
};
