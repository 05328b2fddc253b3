#include "engine/sandbox/SandboxNotificationCenter.hpp"

#include "engine/base/Log.hpp"
#include "engine/platform/Device.hpp"
#include "engine/platform/Files.hpp"
#include "engine/sandbox/PhoneScript.hpp"

#include <algorithm>

void SandboxNotificationCenter::AddChannel(const std::string&, const std::string&, const std::string&,
                                           PhoneAnswer<bool> answer)
{
    _script->Answer(PhoneQuestion::NotificationChannel,
                    [answer = std::move(answer)](PhoneReply reply) { answer(reply == PhoneReply::Yes); });
}

void SandboxNotificationCenter::RequestPermission(PhoneAnswer<NotificationPermission> answer)
{
    _script->Answer(PhoneQuestion::Notifications, [answer = std::move(answer)](PhoneReply reply) {
        answer(reply == PhoneReply::Yes          ? NotificationPermission::Allowed
               : reply == PhoneReply::No         ? NotificationPermission::Denied
               : reply == PhoneReply::NeverAgain ? NotificationPermission::DeniedForGood
                                                 : NotificationPermission::Blocked);
    });
}

bool SandboxNotificationCenter::Schedule(const Notification& notification)
{
    if (_scheduled.size() >= MostScheduled)
        return false;
    _scheduled.insert(std::ranges::upper_bound(_scheduled, notification.when, {}, &Notification::when), notification);
    Save();
    WaitForNext();
    return true;
}

void SandboxNotificationCenter::CancelAll()
{
    _next.Cancel();
    _scheduled.clear();
    Save();
}

void SandboxNotificationCenter::WaitForNext()
{
    if (_scheduled.empty())
        return;
    const double seconds = (_scheduled.front().when - _clocks->GetLocal()).GetSeconds();
    _calls->Replace(_next, *this, Clock::Real, std::max(seconds, 0.0), [this] { ShowDue(); });
}

void SandboxNotificationCenter::ShowDue()
{
    while (!_scheduled.empty() && _scheduled.front().when <= _clocks->GetLocal())
    {
        if (!_device->ShowNotice(_scheduled.front().title, _scheduled.front().body))
            Log::Info("{}: {}", _scheduled.front().title, _scheduled.front().body);
        _scheduled.erase(_scheduled.begin());
    }
    Save();
    WaitForNext();
}

void SandboxNotificationCenter::Save() const
{
    std::string text;
    for (const Notification& notification : _scheduled)
    {
        std::string when = notification.when.Truncated({60 * TimeSpan::TicksPerSecond}).ToText();
        when.replace(when.find('T'), 1, " ");
        text += when + "  " + notification.title + "  " + notification.body + "\n";
    }
    if (const Failure failure = Files::Replace(_list, text))
        Log::Warning("The list of notifications is not kept: {}", *failure);
}
