#include "services/BetterPrefs.h"

#include "engine/letters/Marks.h"

#include <algorithm>
#include <charconv>
#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;

namespace
{
struct Vector
{
    float x = 0, y = 0, z = 0;

    template<class Io> void Fields(Io& field)
    {
        field("x", x);
        field("y", y);
        field("z", z);
    }
};
}

Vec3 BetterPrefs::GetVector3(const std::string& key, Vec3 otherwise)
{
    Vector value = GetObject<Vector>(key, {otherwise.X, otherwise.Y, otherwise.Z});
    return {value.x, value.y, value.z};
}

void BetterPrefs::SetVector3(const std::string& key, Vec3 value)
{
    SetObject(key, Vector{value.X, value.Y, value.Z});
}

Rgba BetterPrefs::GetColor(const std::string& key, Rgba otherwise)
{
    ReadColor(GetString(key), otherwise);
    return otherwise;
}

void BetterPrefs::SetColor(const std::string& key, Rgba value)
{
    auto part = [](float share) { return int(Round(std::clamp(share, 0.0f, 1.0f) * 255)); };
    Set(key, fmt::format("#{:02X}{:02X}{:02X}{:02X}", part(value.R), part(value.G), part(value.B), part(value.A)));
}

// The uppermost two bits say in which time zone it is meant: 01 is UTC.
static constexpr int64_t Utc = int64_t(1) << 62, Ticks = Utc - 1;

DateTime BetterPrefs::GetDateTime(const std::string& key, DateTime otherwise)
{
    std::string text = GetString(key);
    int64_t value = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    bool isDate = error == std::errc() && end == text.data() + text.size() && (value & Ticks) <= DateTime::MaxTicks;
    return isDate ? DateTime{value & Ticks} : otherwise;
}

void BetterPrefs::SetDateTime(const std::string& key, DateTime value)
{
    Set(key, std::to_string(value.Ticks | Utc));
}

}
