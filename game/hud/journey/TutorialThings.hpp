// What stands in a level for beginners only.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Experience.hpp"
#include "game/contracts/ids/JourneyIds.hpp"

class HintTutorialService;

// Not there any more for who comes with that first step behind him. What he sees when he takes it stays.
class DisableAfterTutorialStep : public Component
{
public:
    static void Describe(Fields<DisableAfterTutorialStep>& fields);

protected:
    void Start() override;

private:
    Needed<const HintTutorialService> _tutorial;
    HintTutorialStep _hintTutorialStep = HintTutorialStep::None;
    std::vector<Ref<GameObject>> _objects;
};

// A tip in the world, until the hero has reached that level.
class TextTipFTUE : public Component
{
public:
    static void Describe(Fields<TextTipFTUE>& fields);

protected:
    void Start() override;

private:
    void Refresh();

    Needed<const IExperienceService> _experience;
    Needed<EventManager> _events;
    int _levelToHide = 0;
};
