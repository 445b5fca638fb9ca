#pragma once

#include <string>

namespace Engine
{

// Small values that the device keeps beside the saves: switches, the language, short texts. Main thread.
// They are in memory; Save writes them. A damaged file is set aside and the game begins with none.
class Preferences
{
public:
    // The default also when the value is of another kind.
    static int GetInt(const std::string& key, int otherwise = 0);
    static float GetFloat(const std::string& key, float otherwise = 0);
    static std::string GetString(const std::string& key, const std::string& otherwise = "");

    static void Set(const std::string& key, int value);
    static void Set(const std::string& key, float value);
    static void Set(const std::string& key, const std::string& value);
    static void Set(const std::string& key, const char* value) { Set(key, std::string(value)); }

    static bool Has(const std::string& key);
    static void Delete(const std::string& key);
    static void DeleteAll();

    // Writes into the file what was set or deleted since; the others stay as they are there, as a second program may have saved them.
    // Answers false when the disk didn't take it; the file before stays as it was.
    static bool Save();

    // Forgets what is in memory: the next question reads the file.
    static void Reload();
};

}
