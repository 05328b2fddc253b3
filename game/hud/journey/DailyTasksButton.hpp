// The way to the tasks of the day. A star says that they are new, a dot that something can be claimed.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Features.hpp"
#include "game/contracts/Popups.hpp"
#include "game/meta/daily/DailyTasksService.hpp"

class Button;

class DailyTasksButton : public Component
{
public:
    static void Describe(Fields<DailyTasksButton>& fields);

protected:
    void Awake() override;
    void Start() override { Refresh(); }

private:
    void Open();
    void Refresh();

    Needed<const DailyTasksService> _tasks;
    Needed<EventManager> _events;
    Ref<Button> _button;
    Ref<GameObject> _ready, _new;
};
