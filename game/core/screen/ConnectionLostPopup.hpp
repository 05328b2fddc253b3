// Tells the player that the connection is lost, over whatever is there and whether or not the game's time runs. It is
// no popup of the game's: it must show before there is anything of the game. Every few seconds it tries again by
// itself.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Component.hpp"
#include "game/contracts/IInternetReachabilityService.hpp"

class ConnectionLostPopup;
class Button;

class InternetReachabilityService : public IInternetReachabilityService
{
public:
    void SetPopup(ConnectionLostPopup& popup) { _popup = &popup; }
    void ShowConnectionLostPopup(std::function<void()> popupHidden) override;

private:
    Ref<ConnectionLostPopup> _popup;
};

class ConnectionLostPopup : public Component
{
public:
    void Construct() override;
    static void Describe(Fields<ConnectionLostPopup>& fields);

    // While it is shown already, the first caller is the one who is called back.
    void Show(std::function<void()> popupHidden);
    void Hide();

protected:
    void Awake() override;

private:
    void TryAgain();
    void TellCaller();

    Needed<InternetReachabilityService> _service;
    Needed<Tweens> _tweens;
    Needed<DelayedCalls> _calls;
    Ref<GameObject> _plate;
    Ref<Button> _reconnect;
    std::function<void()> _popupHidden;
    bool _isShown = false;
    DelayedCall _next; // the next try, or its going after one
};
