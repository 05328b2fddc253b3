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
    static void Enter(ComponentTypes& types);
    static void Describe(Fields<DisableAfterTutorialStep>& fields);
    void Construct(const HintTutorialService& tutorial) { _tutorial = &tutorial; }

protected:
    void Start() override;

private:
    const HintTutorialService* _tutorial = nullptr;
    HintTutorialStep _hintTutorialStep = HintTutorialStep::None;
    std::vector<Ref<GameObject>> _objects;
};

// A tip in the world, until the hero has reached that level.
class TextTipFTUE : public Component
{
public:
    static void Enter(ComponentTypes& types);
    static void Describe(Fields<TextTipFTUE>& fields);
    void Construct(const IExperienceService& experience, EventManager& events);

protected:
    void Start() override;

private:
    void OnLevelUp(const ProgressionLevelUpEvent&) { Refresh(); }
    void Refresh();

    const IExperienceService* _experience = nullptr;
    EventManager* _events = nullptr;
    int _levelToHide = 0;
};
