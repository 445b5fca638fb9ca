#include "services/reminders/DesktopReminders.h"

#include "content/reading/Xml.h"
#include "engine/core/Log.h"
#include "engine/device/App.h"
#include "engine/device/Clocks.h"
#include "engine/draw/pictures/Assets.h"

#include <algorithm>
#include <cstring>
#include <memory>
#include <systemd/sd-bus.h>

namespace ThornwakeIsland
{

using namespace Engine;

namespace
{

constexpr uint64_t LongestWait = 500'000; // microseconds

// Calls the desktop's notices. Answers what they answered; null, and a line in the log, when there are none.
template<class... A> std::shared_ptr<sd_bus_message> Call(const char* method, const char* types, A... values)
{
    sd_bus* opened = nullptr;
    int result = sd_bus_open_user(&opened);
    std::unique_ptr<sd_bus, decltype(&sd_bus_flush_close_unref)> bus(opened, &sd_bus_flush_close_unref);
    sd_bus_message* answer = nullptr;
    if (result >= 0) result = sd_bus_set_method_call_timeout(opened, LongestWait);
    if (result >= 0)
        result = sd_bus_call_method(opened, "org.freedesktop.Notifications", "/org/freedesktop/Notifications",
                                    "org.freedesktop.Notifications", method, nullptr, &answer, types, values...);
    if (result < 0) Log::Info(std::string("the desktop shows no reminders: ") + std::strerror(-result));
    return {answer, &sd_bus_message_unref};
}

}

void DesktopReminders::Schedule(const Reminder& reminder)
{
    planned.insert(std::ranges::upper_bound(planned, reminder.Time, std::ranges::greater(), &Reminder::Time), reminder);
    WakeForNext();
}

void DesktopReminders::CancelAll()
{
    planned.clear();
    App::WakeWhilePaused({}, nullptr);
}

void DesktopReminders::ClearShown()
{
    for (uint32_t id : shown) Call("CloseNotification", "u", id);
    shown.clear();
}

void DesktopReminders::WakeForNext()
{
    if (!planned.empty()) App::WakeWhilePaused(planned.back().Time, [this] { ShowDue(); });
}

void DesktopReminders::ShowDue()
{
    const std::string small = Assets::Path("pictures/icon_1.png"), large = Assets::Path("pictures/icon_0.png"); // a desktop shows either
    while (!planned.empty() && planned.back().Time <= Clocks::UtcNow())
    {
        Reminder due = std::move(planned.back());
        planned.pop_back();
        std::string body = Data::Factory::Escape(due.Body); // desktops read markup
        auto answer = Call("Notify", "susssasa{sv}i", due.Title.c_str(), 0u, small.c_str(), due.Title.c_str(), body.c_str(), 0, 1,
                           "image-path", "s", large.c_str(), -1);
        uint32_t id = 0;
        if (answer && sd_bus_message_read(answer.get(), "u", &id) > 0) shown.push_back(id);
    }
    WakeForNext();
}

}
