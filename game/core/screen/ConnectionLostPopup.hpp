// Tells the player why the game cannot begin, over whatever is there and whether or not the game's time runs. It is no
// popup of the game's: it must show before there is anything of the game. Every few seconds it tries again by itself.
#pragma once

#include "engine/base/DelayedCalls.hpp"
#include "engine/base/OrderedMap.hpp"
#include "engine/motion/Tweens.hpp"
#include "engine/scene/Component.hpp"
#include "game/contracts/IInternetReachabilityService.hpp"
#include "game/core/localization/TextKey.hpp"

class Button;
class ConnectionLostPopup;
class DataFolder;
class Localization;
class UiText;

class InternetReachabilityService : public IInternetReachabilityService
{
public:
    void SetPopup(ConnectionLostPopup& popup) { _popup = &popup; }
    // If the device is full, that is why, whatever was lost.
    void ShowConnectionLostPopup(std::function<void()> popupHidden, StartTrouble trouble,
                                 const std::string& detail) override;

private:
    Needed<const DataFolder> _data;
    Ref<ConnectionLostPopup> _popup;
};

class ConnectionLostPopup : public Component
{
public:
    void Construct() override;
    static void Describe(Fields<ConnectionLostPopup>& fields);

    // While it is shown already, the first caller is the one who is called back.
    void Show(std::function<void()> popupHidden, StartTrouble trouble, const std::string& detail);
    void Hide();

protected:
    void Awake() override;

private:
    struct Words
    {
        TextKey title, description, button;
        static void Describe(Fields<Words>& fields);
    };
    void TryAgain();
    void TellCaller();

    Needed<InternetReachabilityService> _service;
    Needed<const Localization> _texts;
    Needed<Tweens> _tweens;
    Needed<DelayedCalls> _calls;
    OrderedMap<StartTrouble, Words> _words;
    Ref<GameObject> _plate;
    Ref<UiText> _title, _description, _button;
    Ref<Button> _reconnect;
    std::function<void()> _popupHidden;
    bool _isShown = false;
    DelayedCall _next; // the next try, or its going after one
};
