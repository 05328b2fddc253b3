// A player on his journey, without a world around him: what happens is said by the test.
//
//     JourneyPlayer player(std::move(tables));
//     player.Raise(CaughtCattleEvent{NonPlayerEntityId::Cow1, BiomeId::Prairies});
//     player.Wait(1);
//
// Whoever wants his attention has to wait for `GiveTurns`.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "game/actors/GameplayManagementService.hpp"
#include "game/contracts/Hud.hpp"
#include "game/contracts/NewFeedback.hpp"
#include "game/meta/FeaturesService.hpp"
#include "game/meta/JourneyServices.hpp"
#include "game/meta/journey/JourneyTaskRules.hpp"
#include "game/meta/journey/PlayerJourneyService.hpp"
#include "game/progression/PlayerExperienceService.hpp"
#include "tests/support/ByHand.hpp"
#include "tests/support/Player.hpp"

class TestAttention : public IPlayerAttention, public INewFeedbackService
{
public:
    Promise<> Show(Attention, NewFeedback) override { return waiting.emplace_back(); }
    Promise<> GetTurn(Attention, float) override { return waiting.emplace_back(); }
    Hold Keep(Attention) override { return {}; }
    bool IsKeptFrom(Attention) const override { return false; }
    std::vector<Promise<>> waiting;
};

class JourneyPlayer : public Player
{
public:
    JourneyPlayer(ConfigTables tables, const PlayerData& record) : JourneyPlayer(std::move(tables))
    {
        Record() = record;
    }
    explicit JourneyPlayer(ConfigTables tables) : Player(std::move(tables))
    {
        _gameplay.Take(Get<EventManager>());
        _services.BindExisting<GameplayManagementService>(_gameplay);
        _services.BindExisting(_calls);
        _services.BindExisting<TestAttention, IPlayerAttention, INewFeedbackService>(_attention);
        BindJourney(_services);
        Take<HideHudRequest>([](const HideHudRequest& request) { request.hold = Hold([] {}); });
    }
    // The game starts. Until then the test may listen.
    void Begin() { _services.Compose(); }

    template <class T>
    T& Of() const
    {
        return _services.Get<T>();
    }
    template <class Event>
    void Raise(const Event& event)
    {
        Get<EventManager>().Raise(event);
    }
    void Wait(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 0.1)
        {
            _time.Pass(0.1);
            _clocks.NextFrame();
            _calls.Run();
        }
    }
    void GiveTurns()
    {
        for (const Promise<>& turn : std::exchange(_attention.waiting, {}))
            turn.Resolve();
    }

private:
    ManualTime _time;
    Clocks _clocks{_time};
    DelayedCalls _calls{_clocks};
    ByHand<GameplayManagementService> _gameplay;
    TestAttention _attention;
    Scope _services{&GetScope()};
};
