#include "game/core/start/InitProcessor.hpp"

#include "engine/base/Log.hpp"

void InitProcessor::Begin()
{
    _finished = RunSteps();
}

Promise<> InitProcessor::RunSteps()
{
    const Promise<> firstFrames = _calls->Wait(Clock::Frame, InitialDelay);
    co_await firstFrames;
    Promise<> behind = Promise<>::Resolved();
    for (const StartUpStep& step : _steps)
    {
        if (step.weight == StepWeight::Behind)
        {
            behind = RunBehind(behind, &step);
            continue;
        }
        for (;;)
        {
            const Promise<bool> hasSucceeded = Try(&step);
            if (co_await hasSucceeded || step.weight == StepWeight::Optional)
                break;
            const Promise<> reconnect;
            _reachability->ShowConnectionLostPopup([reconnect] { reconnect.Resolve(); }, _trouble);
            co_await reconnect;
        }
    }
}

Promise<> InitProcessor::RunBehind(Promise<> before, const StartUpStep* step)
{
    co_await before;
    const Promise<bool> tried = Try(step);
    co_await tried;
}

Promise<bool> InitProcessor::Try(const StartUpStep* step)
{
    try
    {
        const Promise<> done = _calls->Within(Clock::Frame, step->timeLimit, step->start());
        co_await done;
        co_return true;
    }
    catch (const std::exception& error)
    {
        Log::Warning("The start's step \"{}\" failed: {}", step->name, error.what());
        const auto* const known = dynamic_cast<const StartFailure*>(&error);
        _trouble = known ? known->trouble : StartTrouble::ConnectionLost;
    }
    co_return false;
}
