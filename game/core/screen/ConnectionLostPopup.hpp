// Tells the player that the connection is lost, over whatever is there and whether or not the game's time runs. It is
// no popup of the game's: it must show before there is anything of the game.
#pragma once

#include "engine/scene/Component.hpp"
#include "engine/ui/Pointer.hpp"
#include "game/contracts/IInternetReachabilityService.hpp"
#include "game/core/screen/Glide.hpp"

class CanvasGroup;
class Clocks;
class ConnectionLostPopup;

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
    void Construct(InternetReachabilityService& service, Clocks& clocks);
    static void Describe(Fields<ConnectionLostPopup>& fields);

    // While it is shown already, the first caller is the one who is called back.
    void Show(std::function<void()> popupHidden);
    void Hide();

protected:
    void Update() override;

private:
    Clocks* _clocks = nullptr;
    Ref<GameObject> _plate;
    Glide _shown;
    std::function<void()> _popupHidden;
    bool _isShown = false;
};

class ReconnectButton : public Component, public IPointerClick
{
public:
    void OnPointerClick(const PointerEvent&) override;
};
