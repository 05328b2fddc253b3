// Stands on the screen for as long as the game cannot be saved, so that nobody plays on for hours and loses them.
#pragma once

#include "engine/scene/GameObject.hpp"

class EventManager;

class SaveNotice : public Component
{
public:
    static void Describe(Fields<SaveNotice>& fields);

protected:
    void Awake() override;

private:
    Needed<EventManager> _events;
    Ref<GameObject> _plate;
};
