// A fight against the clock: the camp of a gang, a cave full of beasts. Each ends once, with a victory, the hero's
// death or the end of his time, and there is always a way out.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Hold.hpp"
#include "engine/base/Promise.hpp"
#include "engine/scene/GameObject.hpp"
#include "game/contracts/Actors.hpp"
#include "game/contracts/Levels.hpp"
#include "game/contracts/SpecialLevels.hpp"
#include "game/core/time/CountdownTimer.hpp"

class AdventureService;
class CommandController;
class Config;
class DelayedCalls;
class Feedbacks;
class GameplayManagementService;
class GroupSpawner;
class IPlayerAttention;
class ITimeScaleService;
class ItemsService;
class NonPlayerEntity;
class PredatorCaveService;
class RewardService;
struct BossAreaRow;
struct PredatorCaveRow;

// What both kinds share.
class SpecialAreaLevel : public Component
{
protected:
    void Awake() override;

    // It runs on, popups or not.
    void StartClock(float seconds);
    int GetHurrySeconds() const;
    // False if it has ended already.
    bool End();
    // From here on others may ask for his attention.
    void LetAttentionGo() { _attentionKept.Release(); }
    // Nothing can hurt him any more.
    void SpareHero();
    void GoHome(const std::string& why);

    virtual void Begin() = 0; // the player sees the level
    virtual void Finish(SpecialAreaLevelResult result) = 0;

    Needed<const Config> _config;
    Needed<GameplayManagementService> _gameplay;
    Needed<CommandController> _commands;
    Needed<EventManager> _events;
    CountdownTimer _timer;

private:
    void OnTimeOver();
    void OnTrailhandKilled(const TrailhandKilledEvent&);
    void OnTransitionFinished(const GameLevelLoadedTransitionFinishedEvent&);

    Needed<IPlayerAttention> _attention;
    Hold _attentionKept, _safety;
    bool _hasBegun = false, _hasEnded = false;
};

// The country is that of its own GameLevel.
class BossAreaLevel : public SpecialAreaLevel
{
protected:
    void Awake() override;
    void Begin() override;
    void Finish(SpecialAreaLevelResult result) override;

private:
    void OnLevelLoaded(const GameLevelLoadedEvent&) { HideHero(); }
    void HideHero();
    NonPlayerEntity* FindBoss() const;
    Promise<> ShowBoss();
    void OnKilled(const NonPlayerEntityKilledEvent& event);
    void Win();
    Promise<> ShowFall(Ref<GameObject> boss);

    Needed<AdventureService> _adventure;
    Needed<RewardService> _rewards;
    Needed<ItemsService> _items;
    Needed<ITimeScaleService> _time;
    Needed<DelayedCalls> _calls;
    Needed<Feedbacks> _feedbacks;
    Hold _view;       // both of them
    Hold _hiddenHero; // from the whole gang
    BiomeId _biome = BiomeId::None;
    const BossAreaRow* _row = nullptr;
};

// It is cleared with the last of its groups.
class PredatorCaveAreaLevel : public SpecialAreaLevel
{
protected:
    void Begin() override;
    void Finish(SpecialAreaLevelResult result) override;

private:
    void OnGroupRemoved(GroupSpawner&);

    Needed<PredatorCaveService> _caves;
    const PredatorCaveRow* _row = nullptr;
    std::vector<GroupSpawner*> _groups; // of its own scene
};
