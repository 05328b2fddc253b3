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
    void Construct();
    void OnApplication(ApplicationNotice notice);

    // A step of the start: done once the phone is ready and its owner has answered.
    Promise<> Begin();
    bool AreNotificationsEnabled() const { return _isReady && _isAllowed; }

private:
    Promise<> AskForPermission();
    void Schedule(const ScheduleNotificationRequest& request);
    void RemindOfReturn();

    Needed<INotificationCenter> _center;
    Needed<MainThreadDispatcher> _dispatcher;
    Needed<Preferences> _preferences;
    Needed<IConfigService> _config;
    Needed<const ITimeProviderService> _calendar;
    Needed<const Clocks> _clocks;
    Needed<const Localization> _texts;
    Needed<EventManager> _events;

    bool _isReady = false;
    bool _isAllowed = false;
    bool _isAway = false;
    bool _isFullToldOnce = false;
};
