// Shows the passing words that others ask for, and what the hero was paid, where he was paid.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/scene/Ref.hpp"
#include "game/contracts/Rewards.hpp"
#include "game/contracts/Toasts.hpp"

class DelayedCalls;
class GameplayManagementService;
class ObjectPools;
class Toast;

class ToastService : public Owner
{
public:
    void Construct(EventManager& events, ObjectPools& pools, DelayedCalls& calls, GameplayManagementService& gameplay);
    void Initialize();

private:
    // Nearest the hero first. One that is gone leaves its place to the next.
    using Pile = std::vector<Ref<Toast>>;

    void OnTrailhandToast(const TrailhandInfoToastRequestEvent& event);
    void OnStandaloneToast(const StandaloneInfoToastRequestEvent& event);
    void OnCurrencyReward(const GetCurrencyRewardEvent& event);
    void OnToastGone(Toast& toast);
    Toast& Take(Vector2 position);

    EventManager* _events = nullptr;
    ObjectPools* _pools = nullptr;
    DelayedCalls* _calls = nullptr;
    GameplayManagementService* _gameplay = nullptr;
    Pile _above, _below;
};
