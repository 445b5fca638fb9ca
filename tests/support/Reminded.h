#pragma once

#include "services/reminders/Notifications.h"

namespace ThornwakeIsland
{

// Tells when the device reminds of what, in minutes from now on: "40@90 1@60 ".
inline std::string Told(const std::vector<Notifications::NotificationInfo>& reminders, Engine::DateTime deviceNow)
{
    std::string told;
    for (const auto& reminder : reminders)
        told += std::to_string(int(reminder.id)) + "@" + std::to_string(int((reminder.time - deviceNow).TotalMinutes())) + " ";
    return told;
}

}
