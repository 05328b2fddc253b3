// The screen that tells the player that the connection is lost, with its button to try again.
#pragma once

#include <functional>

class IInternetReachabilityService
{
public:
    virtual ~IInternetReachabilityService() = default;
    // Calls back once the player has pressed the button and the screen is gone.
    virtual void ShowConnectionLostPopup(std::function<void()> popupHidden) = 0;
};
