// Small parts of popup templates and of the scene they open in.
#pragma once

#include "engine/scene/Component.hpp"
#include "game/contracts/Popups.hpp"

class EventManager;
class PopupService;

// Popups are put under its object.
class PopupRoot : public Component
{
public:
    void Construct(PopupService& popups);
};

// A tap on the button opens a popup that needs to be told nothing.
class OpenPopupButton : public Component
{
public:
    void Construct(EventManager& events) { _events = &events; }
    static void Describe(Fields<OpenPopupButton>& fields);

protected:
    void Awake() override;

private:
    void Open();

    EventManager* _events = nullptr;
    PopupId _popup = PopupId::None;
};

// A tap on the button hides the popup that it is in.
class PopupCloseButton : public Component
{
protected:
    void Awake() override;
};
