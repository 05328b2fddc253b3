// Messages that the phone shows while the game is closed.
#pragma once

#include "engine/base/DateTime.hpp"

#include <string>

// The player leaves the game: whoever wants to call him back later asks for it now, by a ScheduleNotificationRequest.
struct ScheduleNotificationsEvent
{
};

struct ScheduleNotificationRequest
{
    std::string title, body;
    DateTime whenUtc;
};
