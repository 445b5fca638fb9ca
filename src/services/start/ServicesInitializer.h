#pragma once

#include "engine/core/Node.h"

#include <cstdint>
#include <map>
#include <string>

namespace ThornwakeIsland
{

// Starts the services outside, one after the other. It stays for the whole run of the program, and so do they.
class ServicesInitializer : public Engine::Component
{
public:
    static inline Engine::Ref<ServicesInitializer> instance;

    bool InitializeOnAwake = false; // set by the scene: begins by itself, as soon as its scene is there

    // The routine ends when each service was started or has failed; a failure is logged. They are
    // started once: later calls get the same handle.
    Engine::RoutineHandle Initialize();

    // How many milliseconds each service took, by the initializer's name. Those that failed aren't there.
    static inline std::map<std::string, int64_t> TimeStats;

    // The id by which the services know the player: always the same on this device.
    static std::string CustomUserId();
    static void SetCustomUserId(const std::string& id);

    // The id of this run of the program.
    static std::string SessionId();
    static void SetSessionId(std::string id) { sessionId = std::move(id); }

    void OnCreate() override;
    void OnStart() override;

private:
    Engine::Routine StartAll();

    static inline std::string sessionId; // made when it is first asked for

    Engine::RoutineHandle starting;
    bool isBegun = false;
};

}
