// Gates of the land that open by what happened: in arenas, and around the ranch.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/IGameActionsService.hpp"
#include "game/contracts/Journey.hpp"
#include "game/contracts/SpecialLevels.hpp"
#include "game/hero/ITrailhandTrigger.hpp"

class Config;
class Feedbacks;
class GroupSpawner;
struct HintTutorialData;
struct ProgressionData;

// What bars the way while it is shut. The ways of creatures follow.
class GateFence
{
public:
    static void Describe(Fields<GateFence>& fields);

    bool IsShut() const { return _fence && _fence->IsActiveSelf(); }
    void SetShut(bool isShut);
    Vector2 GetPosition() const { return _fence->GetPosition(); }

private:
    Ref<GameObject> _fence;
};

// Falls shut behind the hero, at the latest as the fight begins, or stays so until its guards are beaten. Once cleared
// it never shuts again.
class BossLevelGate : public Component, public ITrailhandTrigger
{
public:
    static void Describe(Fields<BossLevelGate>& fields);

    void OnTrailhandEnter(TrailhandEntity&) override { ShutBehindHero(); }

protected:
    void Start() override;

private:
    void ShutBehindHero();
    bool IsCleared() const;
    void OnAllEntityRemoved(GroupSpawner&);
    void SetShut(bool isShut);

    Needed<Feedbacks> _feedbacks;
    Needed<EventManager> _events;
    bool _closeGateOnTrailhandEnter = true;
    std::vector<Ref<GroupSpawner>> _groupSpawners;
    GateFence _fence;
};

// The first steps open the way to the prairies, the first outpost that to the town. Both stay open.
class RanchGatesController : public Component
{
public:
    static void Describe(Fields<RanchGatesController>& fields);

protected:
    void Start() override;

private:
    void OnStepCompleted(const HintTutorialStepCompletedEvent& event);
    void OnGameAction(const GameActionTriggeredEvent& event);
    void Open(GateFence& gate);

    Needed<const Config> _config;
    Needed<const HintTutorialData> _hints;
    Needed<ProgressionData> _progression;
    Needed<Feedbacks> _feedbacks;
    Needed<EventManager> _events;
    GateFence _townGate, _prairiesGate;
};
