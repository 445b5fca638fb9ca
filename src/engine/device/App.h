#pragma once

#include "engine/core/Event.h"
#include "engine/core/values/DateTime.h"

#include <functional>
#include <string>
#include <vector>

namespace Engine
{

// The running program and the device it runs on. Main thread.
class App
{
public:
    // Raised once, before the program ends. It ends when the listeners have returned: save here.
    static inline Event<> Quitting;

    // Hidden or minimised (true), and back again (false). No frame runs in between.
    static inline Event<bool> Paused;

    static inline int FrameRate = 60; // frames a second that the window keeps to, whatever the screen can do

    // Ends the program after this frame. Closing the window and SIGTERM do the same.
    static void Quit();
    static bool IsQuitting();
    static void QuitOnSignals();
    static void EndOnSignals(); // at once, as without us: for what waits for the player and runs no frames
    static void End();          // what remains to be done then: tells the listeners, and finishes what the worker has begun

    // Calls `wake` at that time if the program is paused then. One at a time; an empty function takes it back.
    static void WakeWhilePaused(DateTime utc, std::function<void()> wake);
    static void StepWhilePaused();

    // In the device's browser or mail program. Only https, http and mailto.
    static bool OpenLink(const std::string& url);

    // The codes of the languages that the player reads, the preferred one first: "de", "en". None when
    // the system is set to no language ("C").
    static std::vector<std::string> Languages();

    // Whether the player lets the game do this: "notifications". A desktop has nothing to ask.
    static bool Permission(const std::string& name);
    static void RequestPermission(const std::string& name); // has the device ask the player

    static std::string Version();

    // The same for every start on this device, and nothing that tells who the player is.
    static std::string DeviceId();
    static std::string DeviceName(); // as its owner calls it
    static std::string DeviceModel();
    static std::string UserName(); // whose account this is, as the system would greet them
    static std::string SystemName();
    static inline std::vector<std::string> Graphics{"none"}; // name, vendor and version of what draws; the window fills it in

    // An id that nobody can guess: 8-4-4-4-12 hexadecimal digits.
    static std::string NewId();
};

}
