// The screen that tells the player why the game cannot begin, with its button to try again. Mostly the connection is
// lost.
#pragma once

#include "engine/base/EnumNames.hpp"

#include <functional>
#include <stdexcept>

DEFINE_ENUM(StartTrouble, ConnectionLost, DiskFull, GameDamaged, RecordLost);

// Thrown by a step of the start that knows what is wrong.
struct StartFailure : std::runtime_error
{
    StartFailure(StartTrouble trouble, const std::string& why) : std::runtime_error(why), trouble(trouble) {}
    StartTrouble trouble;
};

class IInternetReachabilityService
{
public:
    virtual ~IInternetReachabilityService() = default;
    // Calls back once the player has pressed the button and the screen is gone.
    // `detail` is a part of what he reads: where the lost record lies.
    virtual void ShowConnectionLostPopup(std::function<void()> popupHidden,
                                         StartTrouble trouble = StartTrouble::ConnectionLost,
                                         const std::string& detail = {}) = 0;
};
