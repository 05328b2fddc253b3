#include "game/services/notifications/LocalNotificationsService.hpp"

#include "engine/base/Clocks.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/TimeProviderService.hpp"
#include "engine/platform/Preferences.hpp"
#include "game/config/IConfigService.hpp"
#include "game/config/settings/WelcomeBackSettings.hpp"
#include "game/core/localization/Localization.hpp"

namespace
{
constexpr const char* DefaultChannel = "default_channel";
constexpr const char* IconSmall = "icon_small";
// Only whether they are there counts.
constexpr const char* AuthorizationKey = "notifications_authorization_passed";
constexpr const char* DisableNotificationsKey = "notifications_disabled";
} // namespace

void LocalNotificationsService::Construct()
{
    _events->Take<&LocalNotificationsService::Schedule>(this);
}

Promise<> LocalNotificationsService::Begin()
{
    const auto added = AskPhone<bool>(*_dispatcher, [this](PhoneAnswer<bool> answer) {
        _center->AddChannel(DefaultChannel, "Default", "Default notifications channel", std::move(answer));
    });
    _isReady = co_await added;
    if (!_isReady)
    {
        Log::Warning("The phone shows no notifications: nobody is called back to the game.");
        co_return;
    }
    _center->CancelAll();
    if (_preferences->Has(AuthorizationKey))
        _isAllowed = true;
    else if (!_preferences->Has(DisableNotificationsKey))
    {
        const Promise<> answered = AskForPermission();
        co_await answered;
    }
}

// A plain no holds until the next start.
Promise<> LocalNotificationsService::AskForPermission()
{
    const auto asked =
        AskPhone<NotificationPermission>(*_dispatcher, [this](PhoneAnswer<NotificationPermission> answer) {
            _center->RequestPermission(std::move(answer));
        });
    const NotificationPermission permission = co_await asked;
    _isAllowed = permission == NotificationPermission::Allowed;
    if (_isAllowed)
        _preferences->SetInteger(AuthorizationKey, 1);
    else if (permission == NotificationPermission::DeniedForGood)
        _preferences->SetInteger(DisableNotificationsKey, 1);
}

void LocalNotificationsService::OnApplication(ApplicationNotice notice)
{
    const bool leaves = notice == ApplicationNotice::Pause || notice == ApplicationNotice::Quit;
    if (!_isReady || (!leaves && notice != ApplicationNotice::Resume) || leaves == _isAway)
        return;
    _isAway = leaves;
    if (!leaves)
        return _center->CancelAll();
    RemindOfReturn();
    _events->Raise(ScheduleNotificationsEvent());
}

void LocalNotificationsService::RemindOfReturn()
{
    const float seconds = _config->GetConfig().welcomeBackSettings.inactivityNotificationTime;
    Schedule({std::string(_texts->Get("NOTIFICATION_INACTIVITY_TITLE")),
              std::string(_texts->Get("NOTIFICATION_INACTIVITY_BODY")),
              _calendar->GetCurrentDateTimeUtc().AddSeconds(seconds)});
}

void LocalNotificationsService::Schedule(const ScheduleNotificationRequest& request)
{
    if (!AreNotificationsEnabled())
        return;
    // The game's calendar may be ahead of the phone's; how long it takes until then is the same in both.
    const DateTime whenUtc = _clocks->GetUtc() + (request.whenUtc - _calendar->GetCurrentDateTimeUtc());
    const bool isTaken =
        _center->Schedule({request.title, request.body, DefaultChannel, IconSmall, _clocks->ToLocal(whenUtc)});
    if (!isTaken && !std::exchange(_isFullToldOnce, true))
        Log::Warning("The phone takes no more notifications.");
}
