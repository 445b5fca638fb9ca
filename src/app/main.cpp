#include "app/ContentSource.h"
#include "app/Script.h"
#include "app/Services.h"
#include "engine/core/Log.h"
#include "engine/core/Stage.h"
#include "engine/device/App.h"
#include "engine/device/Files.h"
#include "engine/device/Preferences.h"
#include "engine/device/Window.h"
#include "engine/device/Worker.h"
#include "engine/draw/pictures/Assets.h"
#include "engine/sound/Speaker.h"
#include "game/tools/DeveloperTools.h"
#include "scenes/Register.h"
#include "shell/Loader.h"
#include "tutorial/TutorialView.h"

#include <SDL.h>
#include <cstdio>
#include <exception>
#include <filesystem>
#include <set>

using namespace Engine;
using namespace ThornwakeIsland;

static constexpr const char* Title = "Thornwake Island";

static constexpr const char* Usage = R"(Thornwake Island
  --cloud FOLDER     shared by your computers: your island comes along
  --friends FOLDER   shared with your friends: their islands lie next to yours
                     Both are remembered, until another one or "" is given.
  --data FOLDER      where this island is kept
  --help

To look behind the scenes:
  --script FILE      plays by a script
  --scene NAME       opens another scene, such as gallery
  --events FILE      writes down what happens
  --content ADDRESS  fetches newer content from there
  --tools            offers the developers' panel (F1)
)";

// Takes the folder of an earlier start when none is given now. So the icon in the desktop's menu knows it, too.
static void Remember(const char* key, std::string& folder, bool isGiven)
{
    if (!isGiven)
        folder = Preferences::GetString(key);
    else if (folder != Preferences::GetString(key))
    {
        Preferences::Set(key, folder);
        Preferences::Save();
    }
}

static int Play(Script::Settings settings, const std::set<std::string_view>& given)
{
    if (!settings.Data.empty()) Files::SetRoot(std::filesystem::absolute(settings.Data));
    Files::Steps().MakeFolder(Files::Data());
    Log::WriteTo(Files::Data() + "/log.txt");
    App::QuitOnSignals();
    Worker::Begin();
    Remember("cloud_folder", settings.Cloud, given.contains("--cloud"));
    Remember("friends_folder", settings.Friends, given.contains("--friends"));
    OpenServices(settings.Cloud, settings.Friends, settings.Events);
    Stage stage(nullptr);
    Window window(Title, {720, 1280});
    Speaker::Open();
    Loader::useIntro = TutorialView::IsOffered = true;
    DeveloperTools::AreOffered = given.contains("--tools");
    Scenes::Load(settings.Scene);
    window.Run(stage);
    Speaker::Close();
    return 0;
}

int main(int count, char** arguments)
{
    Script::Settings settings{.File = "", .Scene = "Loader", .Data = "", .Cloud = "", .Friends = "", .Events = "", .GoOn = ""};
    std::set<std::string_view> given;
    std::string content;
    for (int i = 1; i < count; ++i)
    {
        std::string_view name = arguments[i];
        given.insert(name);
        if (name == "--tools") continue;
        std::string* setting = name == "--script"    ? &settings.File
                               : name == "--scene"   ? &settings.Scene
                               : name == "--data"    ? &settings.Data
                               : name == "--cloud"   ? &settings.Cloud
                               : name == "--friends" ? &settings.Friends
                               : name == "--events"  ? &settings.Events
                               : name == "--go-on"   ? &settings.GoOn
                               : name == "--content" ? &content
                                                     : nullptr;
        if (!setting || ++i == count)
        {
            std::fputs(Usage, name == "--help" ? stdout : stderr);
            return name == "--help" ? 0 : 2;
        }
        *setting = arguments[i];
    }
    for (std::string* shared : {&settings.Cloud, &settings.Friends}) // with or without a slash at its end it is the same folder
        if (!shared->empty()) *shared = (std::filesystem::absolute(*shared) / "").lexically_normal().parent_path();
    RegisterScenes();
    try
    {
        if (std::string file = Assets::FindMissing(); !file.empty())
            throw std::runtime_error(file + " is missing. Please install Thornwake Island again.");
        if (!content.empty()) TakeContentFrom(content);
        if (settings.File.empty()) return Play(settings, given);
        Script script(settings);
        AddGameWords(script);
        return script.Run();
    }
    catch (const std::exception& error)
    {
        App::EndOnSignals();
        std::fprintf(stderr, "%s\n", error.what());
        if (settings.File.empty()) SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, Title, error.what(), nullptr);
        return 1;
    }
}
