#include "game/core/screen/ScreenTransitionService.hpp"

#include "engine/base/Hold.hpp"
#include "engine/base/Promises.hpp"
#include "game/core/screen/IScreenCover.hpp"

void ScreenTransitionService::SetCover(ScreenTransitionType type, IScreenCover& cover)
{
    _covers[type] = &cover;
}

Promise<> ScreenTransitionService::DoScreenTransition(ScreenTransitionType type, float secondsIn, float secondsOut,
                                                      std::function<Promise<>()> work)
{
    if (_isInTransition)
        throw std::runtime_error("The screen is covered already: another change of place is under way.");
    _isInTransition = true;
    Hold transition([this] { _isInTransition = false; });
    _events->Raise(ScreenTransitionStartedEvent());

    // A cover that is destroyed in between must not keep the player waiting.
    if (IScreenCover* const cover = _covers[type].Get())
    {
        const Promise<> covered = WhenAllSettled({cover->Cover(secondsIn)});
        co_await covered;
    }
    std::exception_ptr failure;
    try
    {
        const Promise<> done = work();
        co_await done;
    }
    catch (...)
    {
        failure = std::current_exception();
    }
    if (IScreenCover* const cover = _covers[type].Get())
    {
        const Promise<> uncovered = WhenAllSettled({cover->Uncover(secondsOut)});
        co_await uncovered;
    }
    transition.Release();
    _events->Raise(ScreenTransitionFinishedEvent());
    if (failure)
        std::rethrow_exception(failure);
}
