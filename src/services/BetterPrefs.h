#pragma once

#include "content/reading/Json.h"
#include "engine/core/Maths.h"
#include "engine/core/values/DateTime.h"
#include "engine/device/Preferences.h"

namespace ThornwakeIsland
{

// The device's preferences, also for values that aren't numbers or texts. What is missing, or can't be read as such a value, is the
// default. Save writes them to the disk, as it does the others.
class BetterPrefs : public Engine::Preferences
{
public:
    static bool GetBool(const std::string& key, bool otherwise = false) { return GetInt(key, int(otherwise)) > 0; }
    static void SetBool(const std::string& key, bool value) { Set(key, int(value)); }

    static Engine::Vec3 GetVector3(const std::string& key, Engine::Vec3 otherwise = {});
    static void SetVector3(const std::string& key, Engine::Vec3 value);

    static Engine::Rgba GetColor(const std::string& key, Engine::Rgba otherwise = {}); // "#FF0000FF"
    static void SetColor(const std::string& key, Engine::Rgba value);

    static Engine::DateTime GetDateTime(const std::string& key, Engine::DateTime otherwise = {}); // UTC
    static void SetDateTime(const std::string& key, Engine::DateTime value);

    // A record that names its fields, as Json.h has it.
    template<class T> static T GetObject(const std::string& key, T otherwise = {})
    {
        T value = otherwise;
        return Data::Json::Read(GetString(key)).Into(value) ? value : otherwise;
    }
    template<class T> static void SetObject(const std::string& key, const T& value) { Set(key, Data::Json::Of(value).Write()); }
};

}
