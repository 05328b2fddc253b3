#include "game/world/places/Gates.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/scene/Scene.hpp"
#include "game/actors/GameLevel.hpp"
#include "game/config/Config.hpp"
#include "game/config/settings/FeatureSettings.hpp"
#include "game/levels/spawners/GroupSpawner.hpp"
#include "game/playerdata/record/ProgressionData.hpp"
#include "game/playerdata/record/TasksData.hpp"

// --- the fence

void GateFence::Describe(Fields<GateFence>& fields)
{
    fields.Add<&GateFence::_fence>("fence");
}

void GateFence::SetShut(bool isShut)
{
    if (IsShut() == isShut)
        return;
    _fence->SetActive(isShut);
    for (GameLevel* const level : _fence->GetScene().FindAll<GameLevel>())
        level->UpdatePaths(*_fence);
}

// --- in an arena

void BossLevelGate::Describe(Fields<BossLevelGate>& fields)
{
    fields.Add<&BossLevelGate::_closeGateOnTrailhandEnter>("shutsBehindHero");
    fields.Add<&BossLevelGate::_groupSpawners>("groupSpawners").Optional();
    fields.Add<&BossLevelGate::_fence>("gate");
}

void BossLevelGate::Start()
{
    for (const Ref<GroupSpawner>& guards : _groupSpawners)
        guards->allEntityRemoved.AddListener<&BossLevelGate::OnAllEntityRemoved>(this);
    _fence.SetShut(!_groupSpawners.empty() && !IsCleared());
    ListenTo<BossLevelStartedEvent>(*_events, *this, &BossLevelGate::ShutBehindHero);
}

bool BossLevelGate::IsCleared() const
{
    return !_groupSpawners.empty() && std::ranges::all_of(_groupSpawners, [](const Ref<GroupSpawner>& guards) {
        return !guards || guards->IsCleared();
    });
}

void BossLevelGate::SetShut(bool isShut)
{
    if (_fence.IsShut() == isShut)
        return;
    _fence.SetShut(isShut);
    _feedbacks->Play(*this, isShut ? "gate-shut" : "gate-open", {.at = _fence.GetPosition()});
}

void BossLevelGate::OnAllEntityRemoved(GroupSpawner&)
{
    if (IsCleared())
        SetShut(false);
}

void BossLevelGate::ShutBehindHero()
{
    if (_closeGateOnTrailhandEnter && !IsCleared())
        SetShut(true);
}

// --- at the ranch

void RanchGatesController::Describe(Fields<RanchGatesController>& fields)
{
    fields.Add<&RanchGatesController::_townGate>("townGate");
    fields.Add<&RanchGatesController::_prairiesGate>("prairiesGate");
}

void RanchGatesController::Start()
{
    const HintTutorialStep step = _hints->currentHintTutorialStep;
    _prairiesGate.SetShut(step == HintTutorialStep::CatchFirstCattle || step == HintTutorialStep::CatchMoreCattle);
    _townGate.SetShut(!_progression->isTownGateOpen);
    _events->AddListener<&RanchGatesController::OnStepCompleted>(this);
    _events->AddListener<&RanchGatesController::OnGameAction>(this);
}

void RanchGatesController::OnStepCompleted(const HintTutorialStepCompletedEvent& event)
{
    if (event.hintTutorialStep == HintTutorialStep::CatchMoreCattle)
        Open(_prairiesGate);
}

void RanchGatesController::OnGameAction(const GameActionTriggeredEvent& event)
{
    if (event.gameActionId != _config->featureSettings.openTownGateTrigger)
        return;
    _progression->isTownGateOpen = true;
    Open(_townGate);
}

void RanchGatesController::Open(GateFence& gate)
{
    if (!gate.IsShut())
        return;
    gate.SetShut(false);
    _feedbacks->Play(*this, "gate-open", {.at = gate.GetPosition()});
}
