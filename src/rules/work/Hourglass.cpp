#include "rules/work/Hourglass.h"

#include "content/reading/Numbers.h"
#include "engine/core/Log.h"
#include "engine/device/Clocks.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace ThornwakeIsland::Data::Hourglass
{

Engine::Event<> onInternetReachabiliyChange;
Engine::Event<> onHourglassCheck;

namespace
{

bool isChecked = false;
bool isEnforced = false;
TimeSpan timeOffset;
DateTime gameStart;
bool wasReachable = false; // at the last look

}

DateTime ProjectedNow()
{
    return ProjectDateTime(Engine::Clocks::UtcNow());
}

DateTime UnprojectedNow()
{
    return UnprojectDateTime(Engine::Clocks::UtcNow());
}

DateTime ProjectDateTime(DateTime deviceTime)
{
    return deviceTime + timeOffset;
}

DateTime UnprojectDateTime(DateTime gameTime)
{
    return gameTime - timeOffset;
}

TimeSpan Offset()
{
    return timeOffset;
}

void SetOffset(TimeSpan offset)
{
    timeOffset = offset;
}

DateTime Start()
{
    return gameStart;
}

void SetStart(DateTime start)
{
    gameStart = start;
}

TimeSpan Duration()
{
    return ProjectedNow() - gameStart;
}

void AddOffset(TimeSpan span)
{
    timeOffset = timeOffset + span;
}

void RemoveOffset(TimeSpan span)
{
    timeOffset = timeOffset - span;
}

bool IsChecked()
{
    return isChecked;
}

bool IsEnforced()
{
    return isEnforced;
}

bool CanCheck()
{
    return Engine::Clocks::Network() != Engine::Network::None;
}

TimeSpan CalculateOffset(DateTime serverTime)
{
    return serverTime - Engine::Clocks::UtcNow();
}

void EnforceServerTime(bool success, DateTime serverTime)
{
    Engine::Log::Info(success ? "Enforced time: True" : "Enforced time: False");
    isEnforced = success;
    timeOffset = CalculateOffset(serverTime);
    isChecked = true;
    wasReachable = CanCheck();
    onHourglassCheck.Raise();
}

void Invalidate()
{
    Engine::Log::Info("Invalidated time!");
    isChecked = isEnforced = false;
    timeOffset = {};
}

void Tick()
{
    bool isReachable = CanCheck();
    bool cameBack = isReachable && !wasReachable;
    wasReachable = isReachable;
    if (!isChecked || !(isEnforced ? !isReachable : cameBack)) return;
    Invalidate();
    onInternetReachabiliyChange.Raise();
}

double ConvertToUnixTimestamp(DateTime date)
{
    return (date - EPOCH).TotalMilliseconds();
}

DateTime ConvertFromUnixTimestamp(double timestamp)
{
    constexpr double First = -double(EPOCH.Ticks / TimeSpan::PerMillisecond);
    constexpr double Last = double((DateTime::MaxTicks - EPOCH.Ticks) / TimeSpan::PerMillisecond);
    double milliseconds = std::round(timestamp);
    if (!(milliseconds >= First && milliseconds <= Last)) return {}; // also what is no number
    return EPOCH + TimeSpan{int64_t(milliseconds) * TimeSpan::PerMillisecond};
}

std::string DateTimeToString(DateTime time)
{
    char digits[64];
    auto end = std::to_chars(digits, std::end(digits), ConvertToUnixTimestamp(time), std::chars_format::fixed).ptr;
    return std::string(digits, end);
}

DateTime DateTimeFromString(std::string_view text)
{
    std::string number(text);
    std::ranges::replace(number, ',', '.');
    std::optional<double> timestamp = Numbers::ReadDouble(number);
    return timestamp ? ConvertFromUnixTimestamp(*timestamp) : DateTime();
}

}
