#pragma once

#include "engine/core/values/DateTime.h"

#include <functional>

namespace Engine
{

enum class Network
{
    None,
    Mobile, // the carrier's data network
    Local
};

// The device's clock and its network. Safe on any thread.
class Clocks
{
public:
    static DateTime UtcNow();

    // In the device's time zone.
    static DateTime LocalNow();

    // Looked up once a second on a thread of its own, so that asking every frame costs nothing.
    static Engine::Network Network();

    // Other sources for the time and the network, for tests; null: the device again. Such a time has no time zone.
    static void SetUtcSource(std::function<DateTime()> source);
    static void SetNetworkSource(std::function<Engine::Network()> source);
};

}
