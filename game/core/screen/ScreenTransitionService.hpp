// Covers the screen, has the place changed behind it, and uncovers it. One at a time.
//
//     const auto load = [this] { return LoadLevel(); };
//     auto changed = transitions.DoScreenTransition(ScreenTransitionType::Loading, 1, 2, load);
//     co_await changed;      // rejected with what the work was rejected with, once the screen is free again
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Promise.hpp"
#include "engine/scene/Ref.hpp"
#include "game/contracts/ScreenTransitions.hpp"

#include <map>

class IScreenCover;

class ScreenTransitionService : public Owner
{
public:
    // Covers announce themselves. A type without one shows none; the work is done all the same.
    void SetCover(ScreenTransitionType type, IScreenCover& cover);

    // Rejected at once while another one is under way.
    Promise<> DoScreenTransition(ScreenTransitionType type, float secondsIn, float secondsOut,
                                 std::function<Promise<>()> work);
    bool IsInTransition() const { return _isInTransition; }

private:
    Needed<EventManager> _events;
    std::map<ScreenTransitionType, Ref<IScreenCover>> _covers;
    bool _isInTransition = false;
};
