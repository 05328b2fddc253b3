#include "game/levels/EnvironmentVFXController.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/render/WorldView.hpp"
#include "engine/scene/GameObject.hpp"
#include "engine/scene/Prototype.hpp"
#include "engine/ui/UiImage.hpp"
#include "game/actors/GameLevel.hpp"
#include "game/contracts/Levels.hpp"

void EnvironmentVFXController::Describe(Fields<EnvironmentVFXController>& fields)
{
    fields.Add<&EnvironmentVFXController::_windLines>("windLines").Optional();
    fields.Add<&EnvironmentVFXController::_edges>("edges").Optional();
}

void EnvironmentVFXController::Construct()
{
    _events->AddListener<&EnvironmentVFXController::OnLevelLoaded>(this);
}

void EnvironmentVFXController::OnLevelLoaded(const GameLevelLoadedEvent& event)
{
    _level = &event.gameLevel;
    const LandLight& light = _level->GetLight();
    _view->SetShadow(light.shadow);
    if (_windLines)
        _windLines->SetActive(light.hasWind && event.gameLevelType != GameLevelType::PredatorCaveArea);
    if (_edges)
    {
        _edges->SetSprite(light.edges.name);
        _edges->SetEnabled(!light.edges.name.empty());
    }
}

void EnvironmentVFXController::LateUpdate()
{
    if (!_level)
        return;
    Daylight light = _level->GetLight().GetDaylight(GetObject().GetPosition());
    light.edgeTint.a *= _level->GetLight().edges.name.empty() ? _edgesShown : 0;
    _view->SetLight(light);
}

void EnvironmentVFXController::SetEdgesShown(float share)
{
    _edgesShown = share;
    if (_edges)
        _edges->SetAlpha(_edgesShown);
}
