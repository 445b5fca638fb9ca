#include "engine/device/Clocks.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <ctime>
#include <ifaddrs.h>
#include <mutex>
#include <net/if.h>
#include <string_view>
#include <thread>

namespace Engine
{

static std::mutex sourceLock;
static auto& utcSource = *new std::function<DateTime()>;

DateTime Clocks::UtcNow()
{
    {
        std::scoped_lock guard(sourceLock);
        if (utcSource) return utcSource();
    }
    timespec now;
    clock_gettime(CLOCK_REALTIME, &now);
    return UnixEpoch + TimeSpan{int64_t(now.tv_sec) * TimeSpan::PerSecond + now.tv_nsec / 100};
}

DateTime Clocks::LocalNow()
{
    DateTime utc = UtcNow();
    {
        std::scoped_lock guard(sourceLock);
        if (utcSource) return utc;
    }
    time_t seconds = time_t((utc - UnixEpoch).Ticks / TimeSpan::PerSecond);
    tm local;
    localtime_r(&seconds, &local);
    return utc + TimeSpan{int64_t(local.tm_gmtoff) * TimeSpan::PerSecond};
}

void Clocks::SetUtcSource(std::function<DateTime()> source)
{
    std::scoped_lock guard(sourceLock);
    utcSource = std::move(source);
}

// The best of the connections that are up and have an address.
static Network AskSystem()
{
    ifaddrs* all = nullptr;
    if (getifaddrs(&all) < 0) return Network::None;
    Network best = Network::None;
    for (ifaddrs* one = all; one; one = one->ifa_next)
    {
        bool isUp = (one->ifa_flags & IFF_UP) && (one->ifa_flags & IFF_RUNNING) && !(one->ifa_flags & IFF_LOOPBACK);
        if (!isUp || !one->ifa_addr || (one->ifa_addr->sa_family != AF_INET && one->ifa_addr->sa_family != AF_INET6)) continue;
        std::string_view name = one->ifa_name;
        bool isMobile = name.starts_with("ww") || name.starts_with("ppp") || name.starts_with("rmnet");
        best = std::max(best, isMobile ? Network::Mobile : Network::Local);
    }
    freeifaddrs(all);
    return best;
}

// Asks once a second, as long as the program runs.
class NetworkWatch
{
public:
    NetworkWatch()
    {
        Look();
        std::thread(
            [this]
            {
                for (;; Look()) std::this_thread::sleep_for(std::chrono::seconds(1));
            })
            .detach();
    }

    Network Value() const { return value; }

    void SetSource(std::function<Network()> other)
    {
        {
            std::scoped_lock guard(lock);
            source = std::move(other);
        }
        Look();
    }

private:
    void Look()
    {
        std::scoped_lock guard(lock);
        value = source ? source() : AskSystem();
    }

    std::mutex lock;
    std::function<Network()> source;
    std::atomic<Network> value = Network::None;
};

static NetworkWatch& Watch()
{
    static auto& watch = *new NetworkWatch; // its thread may outlive main
    return watch;
}

Network Clocks::Network()
{
    return Watch().Value();
}

void Clocks::SetNetworkSource(std::function<Engine::Network()> source)
{
    Watch().SetSource(std::move(source));
}

}
