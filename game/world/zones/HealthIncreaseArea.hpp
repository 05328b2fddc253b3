// A fire, a porch: whoever rides up to it is healed. While he is hurt, a heart over it says so; to be healed again he
// has to leave and come back. Switched off, as a fire that is out, it calls nobody.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Hold.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Guidance.hpp"
#include "game/hero/ITrailhandTrigger.hpp"

class ActionFeedback;
class Config;
class GameplayManagementService;

class HealthIncreaseArea : public Component, public ITrailhandTrigger
{
public:
    static void Describe(Fields<HealthIncreaseArea>& fields);

    void OnTrailhandEnter(TrailhandEntity& trailhand) override;

protected:
    void Awake() override;
    void Start() override;
    void OnDisable() override { _arrow.Release(); }

private:
    void Follow(TrailhandEntity& trailhand);
    void UpdateArrow();

    Needed<GameplayManagementService> _gameplay;
    Needed<const Config> _config;
    Needed<EventManager> _events;
    Needed<IArrowHintService> _arrows;
    Ref<GameObject> _arrowPlace;
    ArrowHintSettings _hint;
    Ref<ActionFeedback> _actionFeedback; // its ring, where it has one of its own
    Hold _arrow;
};
