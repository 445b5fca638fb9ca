/*
 * Puts a test's disk, clock, network and servers in place of the real ones by setting the sources
 * that Files, Clocks and Web ask, and clears them again at the end. These are shared by the whole
 * program, so only one such device can be in use at a time.
 */
#include "engine/device/PretendDevice.h"

#include "engine/device/Files.h"
#include "engine/device/Preferences.h"
#include "engine/device/Web.h"
#include "engine/device/Worker.h"

namespace Engine
{

static constexpr DateTime FirstMorning{UnixEpoch.Ticks + 20'000 * 24 * 3600 * TimeSpan::PerSecond}; // in 2024

PretendDevice::PretendDevice(const std::string& folder) : ticks(FirstMorning.Ticks)
{
    Files::SetDisk(folder.empty() ? &Disk : nullptr);
    Files::SetRoot(folder.empty() ? "/data" : folder);
    // After the disk and the root are set, so that the next question reads this device's file.
    Preferences::Reload();
    Clocks::SetUtcSource([this] { return DateTime{ticks}; });
    SetNetwork(Network::Local);
    Web::SetSource(
        [this](const WebRequest& request) -> WebAnswer
        {
            // Backwards through the sorted map, a longer address comes before a shorter one that
            // it begins with: "shop/list" is tried before "shop/".
            for (auto i = answers.rbegin(); i != answers.rend(); ++i)
                if (request.Url.starts_with(i->first)) return {i->second.first, i->second.second, ""};
            return {0, "", "nobody answers"};
        });
    Worker::SetPatient(true);
}

PretendDevice::~PretendDevice()
{
    // Work still running may use this disk and clock, so it is finished before they are taken
    // away.
    Worker::FinishAll();
    Worker::SetPatient(false);
    Web::SetSource(nullptr);
    Clocks::SetNetworkSource(nullptr);
    Clocks::SetUtcSource(nullptr);
    Files::SetRoot("");
    Files::SetDisk(nullptr);
    Preferences::Reload();
}

void PretendDevice::Pass(double seconds)
{
    ticks += TimeSpan::FromSeconds(seconds).Ticks;
}

void PretendDevice::SetNetwork(Network network)
{
    Clocks::SetNetworkSource([network] { return network; });
}

void PretendDevice::Answer(const std::string& url, const std::string& body, int status)
{
    answers[url] = {status, body};
}

void PretendDevice::Restart()
{
    Worker::FinishAll();
    Preferences::Reload();
}

}
