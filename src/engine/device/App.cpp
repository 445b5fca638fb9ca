#include "engine/device/App.h"

#include "engine/core/Log.h"
#include "engine/device/Clocks.h"
#include "engine/device/Files.h"
#include "engine/device/Worker.h"

#include <SDL.h>
#include <atomic>
#include <csignal>
#include <cstdlib>
#include <fstream>
#include <pwd.h>
#include <sstream>
#include <sys/random.h>
#include <sys/utsname.h>
#include <unistd.h>

namespace Engine
{

static std::atomic<bool> isQuitting = false; // a signal sets it too

void App::Quit()
{
    isQuitting = true;
}

bool App::IsQuitting()
{
    return isQuitting;
}

static constexpr int QuitSignals[] = {SIGTERM, SIGINT, SIGHUP};

void App::EndOnSignals()
{
    for (int signal : QuitSignals) std::signal(signal, SIG_DFL);
}

void App::QuitOnSignals()
{
    for (int signal : QuitSignals) std::signal(signal, [](int) { isQuitting = true; });
    // When nobody reads the game's messages any more, it goes on without. SIG_IGN would do, but programs that the game
    // opens, such as a browser, would inherit it.
    std::signal(SIGPIPE, [](int) {});
}

void App::End()
{
    static bool hasBegun = false;
    if (std::exchange(hasBegun, true)) return; // the display went meanwhile
    isQuitting = true;
    Quitting.Raise();
    Worker::FinishAll();
}

static DateTime wakeAt;
static auto& wakeUp = *new std::function<void()>;

void App::WakeWhilePaused(DateTime utc, std::function<void()> wake)
{
    wakeAt = utc;
    wakeUp = std::move(wake);
}

void App::StepWhilePaused()
{
    Worker::Step();
    if (!wakeUp || Clocks::UtcNow() < wakeAt) return;
    Log::Guard("waking while paused", nullptr, [] { std::exchange(wakeUp, nullptr)(); });
}

bool App::OpenLink(const std::string& url)
{
    bool isAllowed = url.starts_with("https://") || url.starts_with("http://") || url.starts_with("mailto:");
    return isAllowed && SDL_OpenURL(url.c_str()) == 0;
}

std::vector<std::string> App::Languages()
{
    auto read = [](const char* variable)
    {
        const char* value = std::getenv(variable);
        return std::string(value ? value : "");
    };
    std::string main; // LC_ALL outdoes the others. LANGUAGE lists what somebody would rather read, if they have a language at all
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (main.empty()) main = read(variable);
    std::vector<std::string> languages;
    if (main.empty() || main == "C" || main.starts_with("C.") || main == "POSIX") return languages;
    std::istringstream names(read("LANGUAGE") + ":" + main); // de_AT:en:de_DE.UTF-8
    for (std::string name; std::getline(names, name, ':');)
        if (name.substr(0, name.find_first_of("_.@")).size() == 2) languages.push_back(name.substr(0, 2));
    return languages;
}

bool App::Permission(const std::string&)
{
    return true;
}

void App::RequestPermission(const std::string&) {}

std::string App::Version()
{
    return GAME_VERSION;
}

std::string App::DeviceId()
{
    std::string path = Files::Internal() + "/device_id", id;
    if (!Files::Read(path, id) && !id.empty()) return id;
    id = NewId();
    Files::WriteWhole(path, id);
    return id;
}

static std::string FirstLine(const char* path)
{
    std::ifstream file(path);
    std::string line;
    std::getline(file, line);
    return line;
}

std::string App::DeviceModel()
{
    std::string model = FirstLine("/sys/devices/virtual/dmi/id/product_name");
    return model.empty() ? "Computer" : model;
}

std::string App::UserName()
{
    const passwd* account = getpwuid(getuid());
    if (!account) return "";
    std::string full = account->pw_gecos ? account->pw_gecos : "";
    full = full.substr(0, full.find(',')); // an office and telephones follow
    return full.empty() ? account->pw_name : full;
}

std::string App::DeviceName()
{
    utsname names;
    return uname(&names) < 0 ? "" : names.nodename;
}

std::string App::SystemName()
{
    utsname names;
    return uname(&names) < 0 ? "unknown" : std::string(names.sysname) + " " + names.release;
}

std::string App::NewId()
{
    unsigned char bytes[16];
    if (getrandom(bytes, sizeof bytes, 0) != ssize_t(sizeof bytes)) throw std::runtime_error("the system gives no random numbers");
    bytes[6] = (bytes[6] & 0x0f) | 0x40; // marks them as random ones
    bytes[8] = (bytes[8] & 0x3f) | 0x80;
    constexpr char Digits[] = "0123456789abcdef";
    std::string id;
    for (size_t i = 0; i < sizeof bytes; ++i)
    {
        if (i == 4 || i == 6 || i == 8 || i == 10) id += '-';
        id += {Digits[bytes[i] >> 4], Digits[bytes[i] & 15]};
    }
    return id;
}

}
