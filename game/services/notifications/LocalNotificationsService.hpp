// Calls the player back: whoever has a reason asks for a reminder when he leaves the game, and all are taken back when
// he returns. The phone's owner is asked once whether they may be shown.
#pragma once

#include "engine/base/EventManager.hpp"
#include "engine/base/Scope.hpp"
#include "engine/platform/phone/INotificationCenter.hpp"
#include "game/contracts/Notifications.hpp"

class Clocks;
class IConfigService;
class ITimeProviderService;
class Localization;
class Preferences;

class LocalNotificationsService : public Owner
{
public:
    void Construct(INotificationCenter& center, MainThreadDispatcher& dispatcher, Preferences& preferences,
                   IConfigService& config, ITimeProviderService& calendar, const Clocks& clocks,
                   const Localization& texts, EventManager& events);
    void OnApplication(ApplicationNotice notice);

    // A step of the start: done once the phone is ready and its owner has answered.
    Promise<> Begin();
    bool AreNotificationsEnabled() const { return _isReady && _isAllowed; }

private:
    Promise<> AskForPermission();
    void Schedule(const ScheduleNotificationRequest& request);
    void RemindOfReturn();

    INotificationCenter* _center = nullptr;
    MainThreadDispatcher* _dispatcher = nullptr;
    Preferences* _preferences = nullptr;
    IConfigService* _config = nullptr;
    const ITimeProviderService* _calendar = nullptr;
    const Clocks* _clocks = nullptr;
    const Localization* _texts = nullptr;
    EventManager* _events = nullptr;

    bool _isReady = false;
    bool _isAllowed = false;
    bool _isAway = false;
    bool _isFullToldOnce = false;
};
