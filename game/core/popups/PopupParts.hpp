// Small parts of popup templates and of the scene they open in.
#pragma once

#include "engine/base/Json.hpp"
#include "engine/scene/Component.hpp"
#include "game/contracts/Popups.hpp"

class BasePopup;
class Clocks;
class EventManager;
class PopupService;
class Templates;

// Popups are put under its object.
class PopupRoot : public Component
{
public:
    void Construct() override;

private:
    Needed<PopupService> _popups;
};

// A tap on the button opens a popup:
//
//     "OpenPopupButton": { "popup": "LevelUp", "payload": { "levelUpData": { "level": 5 } } }
class OpenPopupButton : public Component
{
public:
    static void Describe(Fields<OpenPopupButton>& fields);

    std::any ReadPayload(Templates& templates, Problems& problems) const;

protected:
    void Awake() override;

private:
    void Open();

    Needed<EventManager> _events;
    Needed<Templates> _templates;
    PopupId _popup = PopupId::None;
    JsonText _payload;
};

// A tap on the button hides the popup that it is in.
class PopupCloseButton : public Component
{
protected:
    void Awake() override;
};

// Fades away while another popup lies over its own, such as a cross that nobody can tap then.
class HiddenBelowPopups : public Component
{
protected:
    void Update() override;

private:
    Needed<const Clocks> _clocks;
};

// What the player has, at the top of a popup. One popup over another shows it alone.
class PopupPurse : public Component
{
protected:
    void Update() override;

private:
    const BasePopup* GetPopup() const;
};
