#include "game/world/places/GoalGate.hpp"

#include "engine/base/Fields.hpp"
#include "engine/motion/Feedbacks.hpp"
#include "engine/scene/IfThere.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/actors/ManualInteractable.hpp"
#include "game/config/settings/CameraSettings.hpp"
#include "game/contracts/Country.hpp"
#include "game/contracts/Popups.hpp"
#include "game/contracts/ScreenMessages.hpp"
#include "game/levels/Commands.hpp"
#include "game/levels/GoalGateService.hpp"

void GoalGate::Describe(Fields<GoalGate>& fields)
{
    fields.Add<&GoalGate::_id>("id");
    fields.Add<&GoalGate::_location>("location");
    fields.Add<&GoalGate::_steps>("steps");
    fields.Add<&GoalGate::_opened>("opened");
    fields.Add<&GoalGate::_place>("place");
}

void GoalGate::Start()
{
    ShowLevel();
    _place->used.AddListener<&GoalGate::Use>(this);
    _events->AddListener<&GoalGate::OnSeen>(this);
}

void GoalGate::ShowLevel()
{
    for (std::size_t i = 0; i < _steps.size(); ++i)
        _steps[i]->SetActive(static_cast<int>(i) < _gates->GetGoalGateProgressLevel(_id));
    _opened->SetActive(_gates->IsGoalGateAtMaxLevel(_id));
}

void GoalGate::CheckProgress()
{
    if (_isShowing || !_gates->IsGoalGateReadyToLevelUp(_id))
        return;
    _isShowing = true;
    _commands->ShowPlace(GetObject(), &CameraSettings::cameraSecondsPauseOnGoalGate, IfThere<&GoalGate::LevelUp>(this))
        .IgnoreErrors();
}

void GoalGate::LevelUp()
{
    _gates->LevelUpGoalGate(_id);
    ShowLevel();
    const int level = _gates->GetGoalGateProgressLevel(_id);
    const bool isLit = level > 0 && level <= std::ssize(_steps);
    _feedbacks->Play(*this, _gates->IsGoalGateAtMaxLevel(_id) ? "portal-open" : "portal-step",
                     {.at = (isLit ? *_steps[static_cast<std::size_t>(level - 1)] : GetObject()).GetPosition()});
    _isShowing = false;
    CheckProgress(); // what is there for the next one is shown as well
}

void GoalGate::Use()
{
    if (_gates->IsGoalGateAtMaxLevel(_id))
        return void(_events->Ask(RequestPopupEvent(
            PopupId::WorldMap,
            WorldMapPopupPayload{_location, WorldMapPopupShowReason::GoalGate,
                                 _gameplay->GetNearestLevelWorldMapTrailhandPositionId(GetObject().GetPosition())})));
    _events->Ask(ShowToastMessageEvent{.key = _gates->GetNotEnoughIdentifier(_id)});
    _events->Raise(GoalGateInfoShownEvent{_id});
}
