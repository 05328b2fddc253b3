// Knows which cattle is within reach of the lasso.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/physics/ContactListener.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/HeroServices.hpp"

class CattleEntity;
class Config;

class TrailhandLassoTargetChecker : public Component, public ContactListener
{
public:
    Signal<CattleEntity&> cattleEntityEnteredRange;
    Signal<CattleEntity&> cattleEntityLeftRange;

    void OnContactEnter(const Contact& contact) override;
    void OnContactExit(const Contact& contact) override;

protected:
    void OnEnable() override;
    void Start() override { UpdateRange(); }
    void OnDisable() override;

private:
    void UpdateRange();
    void OnStatChanged(const TrailhandStatChangedEvent& event);

    Needed<EventManager> _events;
    Needed<const Config> _config;
    Needed<IStatsService> _stats;
};
