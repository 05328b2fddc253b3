#include "game/world/places/GoalGate.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/motion/VisualProgress.hpp"
#include "engine/scene/IfThere.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/actors/ManualInteractable.hpp"
#include "game/config/settings/CameraSettings.hpp"
#include "game/contracts/Country.hpp"
#include "game/contracts/IPlayerAttention.hpp"
#include "game/contracts/Popups.hpp"
#include "game/contracts/ScreenMessages.hpp"
#include "game/levels/Commands.hpp"
#include "game/levels/GoalGateService.hpp"

void GoalGate::Describe(Fields<GoalGate>& fields)
{
    fields.Add<&GoalGate::_id>("id");
    fields.Add<&GoalGate::_location>("location");
    fields.Add<&GoalGate::_look>("look");
    fields.Add<&GoalGate::_steps>("steps");
    fields.Add<&GoalGate::_place>("place");
}

void GoalGate::Start()
{
    _look->SetLevel(_gates->GetGoalGateProgressLevel(_id), VisualProgress::Arrival::IsThere);
    _place->used.AddListener<&GoalGate::Use>(this);
    _events->AddListener<&GoalGate::OnSeen>(this);
}

// The player is first told what he has won for it.
Promise<> GoalGate::ShowProgress()
{
    if (!_gates->IsGoalGateReadyToLevelUp(_id) || std::exchange(_isShowing, true))
        co_return;
    const Promise<> turn = _attention->GetTurn(Attention::Camera);
    co_await turn;
    LookAtIt();
}

void GoalGate::LookAtIt()
{
    constexpr float CloseView = 7; // world units
    _commands
        ->ShowPlace(GetObject(), &CameraSettings::cameraSecondsPauseOnGoalGate, IfThere<&GoalGate::LevelUp>(this),
                    CloseView)
        .IgnoreErrors();
}

void GoalGate::LevelUp()
{
    constexpr float StoneFalls = 0.45f; // seconds into its animation
    _gates->LevelUpGoalGate(_id);
    const int level = _gates->GetGoalGateProgressLevel(_id);
    _look->SetLevel(level, VisualProgress::Arrival::IsRaised);
    const bool isLit = level > 0 && level <= std::ssize(_steps);
    _feedbacks->Play(*this, _gates->IsGoalGateAtMaxLevel(_id) ? "portal-open" : "portal-step",
                     {.at = (isLit ? *_steps[static_cast<std::size_t>(level - 1)] : GetObject()).GetPosition(),
                      .after = StoneFalls});
    _isShowing = _gates->IsGoalGateReadyToLevelUp(_id);
    if (_isShowing)
        LookAtIt(); // what is there for the next one is shown as well
}

void GoalGate::Use()
{
    if (_gates->IsGoalGateAtMaxLevel(_id))
        return void(_events->Ask(OpenPopup(
            WorldMapPopupPayload{_location, WorldMapPopupShowReason::GoalGate,
                                 _gameplay->GetNearestLevelWorldMapTrailhandPositionId(GetObject().GetPosition())})));
    _events->Ask(ShowToastMessageEvent{.key = _gates->GetNotEnoughIdentifier(_id)});
    _events->Raise(GoalGateInfoShownEvent{_id});
}
