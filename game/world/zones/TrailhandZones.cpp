#include "game/world/zones/TrailhandZones.hpp"

#include "engine/base/EventManager.hpp"
#include "engine/base/Fields.hpp"
#include "engine/motion/Animator.hpp"
#include "engine/physics/ColliderShapes.hpp"
#include "engine/scene/Prototype.hpp"
#include "game/contracts/Camera.hpp"
#include "game/contracts/HeroServices.hpp"
#include "game/hero/TrailhandEntity.hpp"
#include "game/hero/body/TrailhandStateController.hpp"
#include "game/hero/body/TrailhandStatusEffectsController.hpp"

void ForceWalkZone::OnTrailhandEnter(TrailhandEntity& trailhand)
{
    if (trailhand.IsAlive())
        _walk = trailhand.GetState().KeepOnFoot("he walks here");
}

void ForceWalkZone::OnTrailhandExit(TrailhandEntity& trailhand)
{
    if (trailhand.IsAlive())
        _walk.Release();
}

void GameActionTrigger::Describe(Fields<GameActionTrigger>& fields)
{
    fields.Add<&GameActionTrigger::_id>("id");
}

void GameActionTrigger::OnTrailhandEnter(TrailhandEntity&)
{
    _events->Raise(GameActionTriggerEnterEvent{_id});
}

void StatusEffectArea::Describe(Fields<StatusEffectArea>& fields)
{
    fields.Add<&StatusEffectArea::_statusEffect>("statusEffect");
    fields.Add<&StatusEffectArea::_areaType>("areaType");
}

void StatusEffectArea::OnTrailhandEnter(TrailhandEntity& trailhand)
{
    _stay = trailhand.GetObject().Get<TrailhandStatusEffectsController>().Enter(_statusEffect, _areaType);
}

void StatusEffectArea::OnTrailhandExit(TrailhandEntity&)
{
    _stay.Release();
}

void TrailhandZoomTrigger::Describe(Fields<TrailhandZoomTrigger>& fields)
{
    fields.Add<&TrailhandZoomTrigger::_zoomMultiplier>("zoomMultiplier", AtLeast(0.2));
    fields.Add<&TrailhandZoomTrigger::_offset>("offset");
}

void TrailhandZoomTrigger::OnTrailhandEnter(TrailhandEntity&)
{
    _view = ZoomCamera(*_events, GetObject().GetName(), {_zoomMultiplier, _offset});
}

void TrailhandZoomTrigger::OnTrailhandExit(TrailhandEntity&)
{
    _view.Release();
}

void ActionFeedback::Describe(Fields<ActionFeedback>& fields)
{
    fields.Add<&ActionFeedback::_mark>("mark").Optional();
}

void ActionFeedback::SetRadius(float radius)
{
    if (auto* const circle = GetObject().Find<CircleCollider>())
        circle->SetRadius(radius);
}

void ActionFeedback::SetAwake(bool isAwake)
{
    if (_mark)
        _mark->SetBool("IsActive", isAwake);
}
