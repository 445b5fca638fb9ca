#include "engine/core/Log.h"
#include "engine/core/Event.h"
#include "engine/core/Node.h"
#include "engine/device/Clocks.h"

#include <cstdio>
#include <cstdlib>
#include <cxxabi.h>
#include <filesystem>
#include <fstream>
#include <mutex>
#include <set>
#include <thread>

namespace Engine::Log
{

Event<Level, const std::string&>& Line = *new Event<Level, const std::string&>; // never destroyed: the last may still log

namespace
{
struct File
{
    std::string Path;
    std::ofstream Stream;
    size_t Size = 0, FullAt = 0;

    void Open(std::ios::openmode mode)
    {
        std::error_code none;
        Size = mode == std::ios::app && std::filesystem::exists(Path, none) ? size_t(std::filesystem::file_size(Path, none)) : 0;
        Stream = std::ofstream(Path, mode);
    }
    void Add(const std::string& line)
    {
        if (Size > 0 && Size + line.size() > FullAt)
        {
            Stream.close();
            std::error_code none;
            std::filesystem::rename(Path, Path + ".old", none);
            Open(std::ios::trunc);
        }
        Stream.clear(); // the disk may have been full a moment ago
        Stream << line << std::flush;
        Size += line.size();
    }
};
File& file = *new File;
std::mutex writing; // workers log too
const std::thread::id mainThread = std::this_thread::get_id();
bool telling = false; // a listener is being told

void Write(Level level, const char* heading, std::string_view text)
{
    std::string line = heading + std::string(text) + "\n";
    {
        std::lock_guard lock(writing);
        std::fputs(line.c_str(), stderr);
        if (file.Stream.is_open()) file.Add(Clocks::UtcNow().Write("yyyy-MM-dd HH:mm:ss ") + line);
    }
    if (std::this_thread::get_id() != mainThread || telling) return;
    telling = true;
    Line.Raise(level, std::string(text));
    telling = false;
}

bool IsNew(std::string_view line)
{
    static auto& told = *new std::set<std::string, std::less<>>;
    std::lock_guard lock(writing);
    return told.emplace(line).second;
}

std::string NameOf(const Trackable& object)
{
    int failed = 0;
    const char* raw = typeid(object).name();
    char* readable = abi::__cxa_demangle(raw, nullptr, nullptr, &failed);
    std::string name = failed ? raw : readable;
    std::free(readable);
    if (auto* component = dynamic_cast<const Component*>(&object); component && component->Object) name += " on " + component->Object->Name;
    return name;
}
}

void Info(std::string_view line)
{
    Write(Level::Info, "", line);
}

void Warn(std::string_view line)
{
    Write(Level::Warning, "warning: ", line);
}

void Error(std::string_view line)
{
    Write(Level::Error, "error: ", line);
}

void WarnOnce(std::string_view line)
{
    if (IsNew(line)) Warn(line);
}

void ErrorOnce(std::string_view line)
{
    if (IsNew(line)) Error(line);
}

void WriteTo(const std::string& path, size_t fullAt)
{
    std::lock_guard lock(writing);
    file.Path = path;
    file.FullAt = fullAt;
    file.Stream.close();
    if (!path.empty()) file.Open(std::ios::app);
}

void CaughtIn(std::string_view where)
{
    try
    {
        throw;
    }
    catch (const std::exception& error)
    {
        Error(std::string(where) + ": " + error.what());
    }
    catch (...)
    {
        Error(std::string(where) + ": something that is no exception");
    }
}

void CaughtIn(std::string_view what, const Trackable* whose)
{
    if (!whose && !what.ends_with(' ')) return CaughtIn(what);
    CaughtIn(std::string(what) + (what.ends_with(' ') ? "" : " of ") + (whose ? NameOf(*whose) : "a function"));
}

}
