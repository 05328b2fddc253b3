// Brings up what has to be there before play begins, one step after another: consent, login, the player's record, the
// balance and so on, and at last the scene that all of the game stands in.
//
// A step that fails or takes too long is said in the log. If the game can be played without it, the next one follows;
// if not, the player sees what is wrong, and it is tried again from there.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "game/contracts/IInternetReachabilityService.hpp"

enum class StepWeight
{
    Needed,
    Optional,
    Behind // the phone and the player answer when they like: nothing waits for it but the next one of its kind
};

struct StartUpStep
{
    std::string name;
    StepWeight weight;
    double timeLimit; // seconds of frames
    std::function<Promise<>()> start;
};

class InitProcessor : public Owner
{
public:
    // The engine has its first frames to itself, so that the player sees something at once.
    static constexpr double InitialDelay = 0.5;

    explicit InitProcessor(std::vector<StartUpStep> steps) : _steps(std::move(steps)) {}
    void Begin();

    // Resolves after the last step.
    const Promise<>& GetFinished() const { return _finished; }

private:
    Promise<> RunSteps();
    Promise<> RunBehind(Promise<> before, const StartUpStep* step);
    Promise<bool> Try(const StartUpStep* step);

    const std::vector<StartUpStep> _steps;
    Needed<DelayedCalls> _calls;
    Needed<IInternetReachabilityService> _reachability;
    StartTrouble _trouble = StartTrouble::ConnectionLost; // of the step that failed last
    Promise<> _finished;
};
