// Messages that the phone shows later, while the game is closed.
#pragma once

#include "engine/base/DateTime.hpp"
#include "engine/platform/phone/PhoneAnswer.hpp"

enum class NotificationPermission
{
    NotRequested,
    Allowed,
    Denied,
    DeniedForGood,
    Blocked // for this application, in the phone's settings
};

struct Notification
{
    std::string title;
    std::string body;
    std::string channel;
    std::string smallIcon;
    DateTime when; // local time
};

class INotificationCenter
{
public:
    virtual ~INotificationCenter() = default;
    // Players switch channels off one by one. Answers when notifications can be scheduled.
    virtual void AddChannel(const std::string& id, const std::string& name, const std::string& description,
                            PhoneAnswer<bool> answer) = 0;
    virtual void RequestPermission(PhoneAnswer<NotificationPermission> answer) = 0;
    // False if the phone takes no more of them.
    virtual bool Schedule(const Notification& notification) = 0;
    // Takes back all that were scheduled, in earlier runs too, and clears away those that were shown.
    virtual void CancelAll() = 0;
};
