#include "game/levels/EnvironmentVFXController.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/scene/GameObject.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/contracts/Levels.hpp"

void EnvironmentVFXController::Describe(Fields<EnvironmentVFXController>& fields)
{
    fields.Add<&EnvironmentVFXController::_windLines>("windLines");
}

void EnvironmentVFXController::Construct(EventManager& events)
{
    events.AddListener<&EnvironmentVFXController::OnLevelLoaded>(this);
}

void EnvironmentVFXController::OnLevelLoaded(const GameLevelLoadedEvent& event)
{
    if (_windLines)
        _windLines->SetActive(event.gameLevelType != GameLevelType::PredatorCaveArea);
}
