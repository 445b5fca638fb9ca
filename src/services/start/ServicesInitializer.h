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

    // Ends when all of them have been asked. One that fails is logged, and the next has its turn. They are started once: whoever
    // asks again gets the same handle.
    Engine::RoutineHandle Initialize();

    // How many milliseconds each of them took, by its name. Those that failed aren't there.
    static inline std::map<std::string, int64_t> TimeStats;

    // Whom the services take the player for: always the same on this device.
    static std::string CustomUserId();
    static void SetCustomUserId(const std::string& id);

    // This run of the program.
    static std::string SessionId();
    static void SetSessionId(std::string id) { sessionId = std::move(id); }

    void OnCreate() override;

private:
    Engine::Routine StartAll();

    static inline std::string sessionId; // made when it is first asked for

    Engine::RoutineHandle starting;
    bool isBegun = false;
};

}
