#include "story/logbook/LogbookFile.h"

#include "content/records/places/Location.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/device/Files.h"
#include "engine/device/Worker.h"
#include "save/ObjectStream.h"

namespace ThornwakeIsland::LogbookFile
{

using ObjectStream::Entry, ObjectStream::Value;

static constexpr const char* RootClass = "LogbookSaveData";
static constexpr const char* EntryClass = "LogbookData";

static std::string Path()
{
    return Engine::Files::Data() + "/Logbook.save";
}

// The texts of an entry by their names in the file.
static constexpr std::pair<const char*, Text LogbookData::*> Texts[] = {
    {"uid", &LogbookData::uid},           {"imageId", &LogbookData::imageId},
    {"personId", &LogbookData::personId}, {"animationId", &LogbookData::animationId},
    {"text", &LogbookData::text},
};
static constexpr std::pair<const char*, bool LogbookData::*> Flags[] = {
    {"isPlayer", &LogbookData::isPlayer},
    {"isSubBlock", &LogbookData::isSubBlock},
    {"isSeparator", &LogbookData::isSeparator},
};

std::string Write(const LogbookHistory& history)
{
    auto valueOf = [](const Text& text) { return text.IsAbsent() ? Value() : text.Value(); };
    std::vector<Entry> entries;
    for (size_t i = history.size() - std::min(history.size(), MaxEntries); i < history.size(); ++i)
    {
        const LogbookData& data = history[i];
        Entry& entry = entries.emplace_back();
        for (auto [name, text] : Texts) entry.emplace_back(name, valueOf(data.*text));
        for (auto [name, flag] : Flags) entry.emplace_back(name, data.*flag);
        entry.emplace_back("locationId", data.location ? valueOf(data.location->Id) : Value());
    }
    return ObjectStream::Write(RootClass, EntryClass, entries);
}

LogbookHistory Read(std::string_view bytes)
{
    LogbookHistory history;
    for (const Entry& entry : ObjectStream::Read(bytes, RootClass, EntryClass))
    {
        LogbookData& data = history.emplace_back();
        for (auto [name, text] : Texts)
            if (const std::string* value = entry.Find<std::string>(name)) data.*text = *value;
        for (auto [name, flag] : Flags)
            if (const bool* value = entry.Find<bool>(name)) data.*flag = *value;
        if (const std::string* id = entry.Find<std::string>("locationId")) data.location = Data::Collection::GetObject<Data::Location>(*id);
        data.loadedFromSave = true;
    }
    return history;
}

LogbookHistory Load()
{
    Engine::Worker::Finish(); // the worker may still write it
    std::string bytes;
    if (Engine::FileError error = Engine::Files::Read(Path(), bytes))
    {
        if (error.IsMissing()) return {};
        Engine::Log::Error("the logbook can't be read and is set aside: " + error.Words());
        Engine::Files::Replace(Path(), Path() + ".damaged"); // or the next entries would take its place
        return {};
    }
    try
    {
        return Read(bytes);
    }
    catch (...)
    {
        Engine::Log::CaughtIn("Error deserializing! The logbook begins anew");
        Delete();
        return {};
    }
}

void Save(const LogbookHistory& history)
{
    auto write = [path = Path(), bytes = Write(history)]
    {
        if (Engine::FileError error = Engine::Files::WriteWhole(path, bytes))
            throw std::runtime_error("the logbook isn't saved: " + error.Words());
    };
    Engine::Worker::Run(write); // never cancelled: the game that is saved next relies on it
}

void Delete()
{
    Engine::Worker::Finish();
    Engine::Files::Delete(Path() + ".temp");
    Engine::Files::Delete(Path());
}

}
