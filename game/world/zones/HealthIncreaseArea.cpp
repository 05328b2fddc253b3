#include "game/world/zones/HealthIncreaseArea.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/physics/ColliderShapes.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/actors/EntityHealth.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/config/Config.hpp"
#include "game/config/settings/WorldSettings.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/world/zones/TrailhandZones.hpp"

void HealthIncreaseArea::Describe(Fields<HealthIncreaseArea>& fields)
{
    fields.Add<&HealthIncreaseArea::_arrowPlace>("arrowAt");
    fields.Add<&HealthIncreaseArea::_hint>("hint");
    fields.Add<&HealthIncreaseArea::_actionFeedback>("actionFeedback").Optional();
}

void HealthIncreaseArea::Awake()
{
    _gameplay->trailhandEntityRegistered.AddListener<&HealthIncreaseArea::Follow>(this);
    _gameplay->trailhandEntityUnregistered.Listen(*this, [this](TrailhandEntity&) { _arrow.Release(); });
    if (TrailhandEntity* const hero = _gameplay->GetTrailhandEntity())
        Follow(*hero);
}

void HealthIncreaseArea::Start()
{
    const float radius = _config->worldSettings.campfireActionFeedbackAreaRadius;
    if (auto* const circle = GetObject().Find<CircleCollider>())
        circle->SetRadius(radius);
    if (_actionFeedback)
        _actionFeedback->SetRadius(radius);
}

void HealthIncreaseArea::Follow(TrailhandEntity& trailhand)
{
    trailhand.GetHealth().healthChanged.Listen(*this, [this](int, int, Component*) { UpdateArrow(); });
}

void HealthIncreaseArea::UpdateArrow()
{
    const TrailhandEntity* const hero = _gameplay->GetTrailhandEntity();
    const bool isHurt = IsRunning() && hero && hero->IsAlive() && hero->GetHealth().GetRequiredHealthToHaveMax() > 0;
    if (!isHurt)
        _arrow.Release();
    else if (!_arrow)
        _arrow = _arrows->ShowArrow(*_arrowPlace, _hint);
}

void HealthIncreaseArea::OnTrailhandEnter(TrailhandEntity& trailhand)
{
    _events->Raise(
        TrailhandHealEvent{trailhand.GetHealth().GetRequiredHealthToHaveMax(), TrailhandHealReason::Environment});
}
