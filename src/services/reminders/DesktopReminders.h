#pragma once

#include "services/outside/Reminders.h"

#include <cstdint>
#include <vector>

namespace ThornwakeIsland
{

// Has the desktop show what falls due while the window is minimised. Once the game is closed, nothing is shown.
class DesktopReminders : public Reminders
{
public:
    void Channel(const std::string&, const std::string&, const std::string&) override {} // desktops have none
    void Schedule(const Reminder& reminder) override;
    void CancelAll() override;
    void ClearShown() override;

private:
    void WakeForNext();
    void ShowDue();

    std::vector<Reminder> planned; // the latest first
    std::vector<uint32_t> shown;   // as the desktop numbers them
};

}
