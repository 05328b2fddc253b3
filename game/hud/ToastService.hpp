// Shows the passing words that others ask for, and what the hero was paid, where he was paid.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/scene/Ref.hpp"
#include "game/contracts/Rewards.hpp"
#include "game/contracts/Toasts.hpp"

class Clocks;
class DelayedCalls;
class GameplayManagementService;
class ObjectPools;
class Toast;

class ToastService : public Owner
{
public:
    void Initialize();

private:
    // Nearest the hero first. One that is gone leaves its place to the next.
    using Pile = std::vector<Ref<Toast>>;

    void OnTrailhandToast(const TrailhandInfoToastRequestEvent& event);
    void OnStandaloneToast(const StandaloneInfoToastRequestEvent& event);
    void OnCurrencyReward(const GetCurrencyRewardEvent& event);
    void OnToastGone(Toast& toast);
    Toast& Take(Vector2 position);
    // Close to there, and on no other words.
    Vector2 FindRoom(Vector2 position);

    Needed<EventManager> _events;
    Needed<ObjectPools> _pools;
    Needed<DelayedCalls> _calls;
    Needed<GameplayManagementService> _gameplay;
    Needed<const Clocks> _clocks;
    Pile _above, _below;
    Ref<Toast> _last; // that rose
    double _lastRise = -1;
};
