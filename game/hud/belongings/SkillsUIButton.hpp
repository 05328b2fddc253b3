// The way to the skills. A star says that there is something new to learn, a dot that something can be learned now.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/scene/GameObject.hpp"
#include "engine/scene/Refreshing.hpp"
#include "game/contracts/Journey.hpp"
#include "game/contracts/Popups.hpp"
#include "game/progression/SkillsService.hpp"

class Button;
class UiArrowHint;

class SkillsUIButton : public Refreshing<>
{
public:
    static void Describe(Fields<SkillsUIButton>& fields);

protected:
    void Awake() override;
    void Refresh() override;

private:
    void Open();

    Needed<SkillsService> _skills;
    Needed<EventManager> _events;
    Ref<Button> _button;
    Ref<GameObject> _new, _ready;
    Ref<UiArrowHint> _arrow;
};
