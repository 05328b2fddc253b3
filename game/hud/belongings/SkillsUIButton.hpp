// The way to the skills. A star says that there is something new to learn, a dot that something can be learned now.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Journey.hpp"
#include "game/contracts/Popups.hpp"
#include "game/progression/SkillsService.hpp"

class Button;
class UiArrowHint;

class SkillsUIButton : public Component
{
public:
    static void Describe(Fields<SkillsUIButton>& fields);

protected:
    void Awake() override;
    void Update() override;

private:
    void Open();
    void NoteChange() { _hasChanged = true; }

    Needed<SkillsService> _skills;
    Needed<EventManager> _events;
    Ref<Button> _button;
    Ref<GameObject> _new, _ready;
    Ref<UiArrowHint> _arrow;
    bool _hasChanged = true;
};
