// The life of every feature: its pieces of the display are hidden, a game action opens it, the record keeps that, the
// player is told when he has an eye for it, and from then on its pieces stand in their place.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Hold.hpp"
#include "engine/base/Promise.hpp"
#include "game/contracts/Features.hpp"

class Config;
class IGameActionsService;
class INewFeedbackService;
struct GameActionTriggeredEvent;
struct ProgressionData;

class FeaturesService : public IFeatures, public Owner
{
public:
    void Construct();
    void Initialize();

    bool IsUnlocked(Feature feature) const override;
    bool IsShown(Feature feature) const override;
    void Unlock(Feature feature) override;

private:
    void OnGameAction(const GameActionTriggeredEvent& event);
    Promise<> Present(Feature feature);
    bool WasReached(Feature feature) const;
    bool IsInThisGame(Feature feature) const;

    Needed<ProgressionData> _record;
    Needed<const Config> _config;
    Needed<IGameActionsService> _actions;
    Needed<INewFeedbackService> _news;
    Needed<EventManager> _events;
    std::array<Hold, MembersOf<Feature>().size()> _hidden;
};
