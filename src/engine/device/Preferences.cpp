/*
 * Keeps the preferences as one JSON object in memory, read from the file when first asked for. Set
 * and Delete change that object and note the key in Changed(); Save reads the file again, puts
 * only the noted keys into it and writes the whole. What another program saved meanwhile thus
 * stays in the file, but is seen here only after Reload.
 */
#include "engine/device/Preferences.h"

#include "engine/core/Log.h"
#include "engine/device/Files.h"

#include <nlohmann/json.hpp>
#include <set>

namespace Engine
{

using Json = nlohmann::json;

static std::string PathOfPreferences()
{
    return Files::Internal() + "/preferences.json";
}

static Json ReadPreferences()
{
    std::string path = PathOfPreferences(), bytes;
    FileError error = Files::Read(path, bytes);
    if (error.IsMissing()) return Json::object();
    if (!error)
    {
        // Without exceptions, broken text gives a discarded value, which is no object, and is set
        // aside below like a file that can't be read.
        Json values = Json::parse(bytes, nullptr, false);
        if (values.is_object()) return values;
    }
    std::string aside = path + ".damaged";
    Log::Error("preferences can't be read" + (error ? ": " + error.Words() : "") + "; set aside as " + aside);
    Files::Replace(path, aside);
    return Json::object();
}

// Null until the file is read, and again after Reload.
static std::unique_ptr<Json>& Loaded()
{
    static auto& values = *new std::unique_ptr<Json>;
    return values;
}

// The keys that were set or deleted since the file was read or written.
static std::set<std::string>& Changed()
{
    static auto& keys = *new std::set<std::string>;
    return keys;
}

static Json& Values()
{
    if (!Loaded()) Loaded() = std::make_unique<Json>(ReadPreferences());
    return *Loaded();
}

int Preferences::GetInt(const std::string& key, int otherwise)
{
    auto found = Values().find(key);
    return found != Values().end() && found->is_number_integer() ? found->get<int>() : otherwise;
}

float Preferences::GetFloat(const std::string& key, float otherwise)
{
    auto found = Values().find(key);
    // A whole float is saved as 2.0 and so comes back as a float; a 2 that was set as an int gives
    // the default.
    return found != Values().end() && found->is_number_float() ? found->get<float>() : otherwise;
}

std::string Preferences::GetString(const std::string& key, const std::string& otherwise)
{
    auto found = Values().find(key);
    return found != Values().end() && found->is_string() ? found->get<std::string>() : otherwise;
}

static void Put(const std::string& key, Json value)
{
    Json& old = Values()[key];
    // Json holds 1 and 1.0 for equal, but GetInt and GetFloat tell them apart, so the type is
    // compared too. A new key starts as null and thus counts as changed.
    if (old != value || old.type() != value.type()) Changed().insert(key);
    old = std::move(value);
}

void Preferences::Set(const std::string& key, int value)
{
    Put(key, value);
}

void Preferences::Set(const std::string& key, float value)
{
    Put(key, value);
}

void Preferences::Set(const std::string& key, const std::string& value)
{
    Put(key, value);
}

bool Preferences::Has(const std::string& key)
{
    return Values().contains(key);
}

void Preferences::Delete(const std::string& key)
{
    if (Values().erase(key) > 0) Changed().insert(key);
}

void Preferences::DeleteAll()
{
    for (const auto& value : Values().items()) Changed().insert(value.key());
    Values() = Json::object();
}

// The file as it is now, with what was set or deleted here. When it can't be read any more: all that this program knows.
static Json ValuesToSave()
{
    std::string bytes;
    if (Files::Read(PathOfPreferences(), bytes)) return Values();
    Json saved = Json::parse(bytes, nullptr, false);
    if (!saved.is_object()) return Values();
    // With a=1 and b=2 read here, a then set to 5 and b saved as 3 by another program, this gives
    // a=5 and b=3. A noted key without a value was deleted.
    for (const std::string& key : Changed())
        if (auto value = Values().find(key); value != Values().end())
            saved[key] = *value;
        else
            saved.erase(key);
    return saved;
}

bool Preferences::Save()
{
    if (Changed().empty()) return true;
    // A text from outside may not be UTF-8; it must not keep the others from being written.
    std::string bytes = ValuesToSave().dump(1, ' ', false, Json::error_handler_t::replace);
    FileError error = Files::WriteWhole(PathOfPreferences(), bytes);
    // After a failure the noted keys are kept, so the next Save tries them again.
    if (error)
        Log::Error("preferences can't be saved: " + error.Words());
    else
        Changed().clear();
    return !error;
}

void Preferences::Reload()
{
    Loaded().reset();
    Changed().clear();
}

}
