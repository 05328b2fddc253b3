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
    fields.Add<&EnvironmentVFXController::_tint>("tint").Optional();
}

void EnvironmentVFXController::Construct()
{
    _events->AddListener<&EnvironmentVFXController::OnLevelLoaded>(this);
}

void EnvironmentVFXController::OnLevelLoaded(const GameLevelLoadedEvent& event)
{
    const LandLight& light = event.gameLevel.GetLight();
    _view->SetShadow(light.shadow);
    _edgeTint = light.edges.name.empty() ? light.edgeTint : Colour{0, 0, 0, 0};
    if (_windLines)
        _windLines->SetActive(light.hasWind && event.gameLevelType != GameLevelType::PredatorCaveArea);
    if (_edges)
    {
        _edges->SetSprite(light.edges.name);
        _edges->SetEnabled(!light.edges.name.empty());
    }
    if (_tint)
    {
        _tint->SetColour(light.tint);
        _tint->SetEnabled(light.tint.a > 0);
    }
    ShowEdges();
}

void EnvironmentVFXController::SetEdgesShown(float share)
{
    _edgesShown = share;
    ShowEdges();
}

void EnvironmentVFXController::ShowEdges()
{
    _view->SetEdgeTint(_edgeTint.WithOpacity(_edgeTint.a * _edgesShown));
    if (_edges)
        _edges->SetAlpha(_edgesShown);
}
