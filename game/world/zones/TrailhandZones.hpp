// Areas that do one thing to the hero who walks into them. They stand on a trigger collider of the layer TRIGGERS.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Hold.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Interaction.hpp"
#include "game/contracts/StatusEffects.hpp"
#include "game/hero/ITrailhandTrigger.hpp"

class Animator;

// Nobody rides in there.
class ForceWalkZone : public Component, public ITrailhandTrigger
{
public:
    void OnTrailhandEnter(TrailhandEntity& trailhand) override;
    void OnTrailhandExit(TrailhandEntity& trailhand) override;

private:
    Hold _walk;
};

// Counts as a game action, each time.
class GameActionTrigger : public Component, public ITrailhandTrigger
{
public:
    static void Describe(Fields<GameActionTrigger>& fields);
    GameActionTriggerId GetId() const { return _id; }
    void OnTrailhandEnter(TrailhandEntity& trailhand) override;

private:
    Needed<EventManager> _events;
    GameActionTriggerId _id = GameActionTriggerId::None;
};

// Cold ground, or a warm fire.
class StatusEffectArea : public Component, public ITrailhandTrigger
{
public:
    static void Describe(Fields<StatusEffectArea>& fields);
    void OnTrailhandEnter(TrailhandEntity& trailhand) override;
    void OnTrailhandExit(TrailhandEntity& trailhand) override;

private:
    StatusEffect _statusEffect = StatusEffect::Frostbite;
    StatusEffectAreaType _areaType = StatusEffectAreaType::Increase;
    Hold _stay;
};

// The camera sees so much more from there.
class TrailhandZoomTrigger : public Component, public ITrailhandTrigger
{
public:
    static void Describe(Fields<TrailhandZoomTrigger>& fields);
    void OnTrailhandEnter(TrailhandEntity& trailhand) override;
    void OnTrailhandExit(TrailhandEntity& trailhand) override;

private:
    Needed<EventManager> _events;
    float _zoomMultiplier = 1.5f;
    Vector2 _offset{0}; // of the view
    Hold _view;
};

// The mark on the ground around a tree, a chest, a fire: it wakes while the hero is near enough to do something there.
class ActionFeedback : public Component, public ITrailhandTrigger
{
public:
    static void Describe(Fields<ActionFeedback>& fields);
    // The balance says how near that is.
    void SetRadius(float radius);
    void Hide() { GetObject().SetActive(false); }

    void OnTrailhandEnter(TrailhandEntity&) override { SetAwake(true); }
    void OnTrailhandExit(TrailhandEntity&) override { SetAwake(false); }

private:
    void SetAwake(bool isAwake);

    Ref<Animator> _mark;
};
