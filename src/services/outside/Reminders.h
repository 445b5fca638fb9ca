#pragma once

#include "engine/core/values/DateTime.h"

#include <string>

namespace ThornwakeIsland
{

struct Reminder
{
    std::string Title;
    std::string Body;
    Engine::DateTime Time; // UTC
};

// Notices that the device shows while the game isn't played.
class Reminders
{
public:
    virtual ~Reminders() = default;

    virtual void Channel(const std::string& id, const std::string& name, const std::string& description) = 0; // may be called again
    virtual void Schedule(const Reminder& reminder) = 0;
    virtual void CancelAll() = 0;  // those that are still to come
    virtual void ClearShown() = 0; // those that are on the screen
};

}
