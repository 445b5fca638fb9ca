#include "app/ContentSource.h"
#include "app/Script.h"
#include "app/Services.h"
#include "engine/core/Log.h"
#include "engine/core/Stage.h"
#include "engine/device/App.h"
#include "engine/device/Files.h"
#include "engine/device/Window.h"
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

using namespace Engine;
using namespace ThornwakeIsland;

static constexpr const char* Title = "Thornwake Island";

static int Play(const Script::Settings& settings, bool hasTools)
{
    if (!settings.Data.empty()) Files::SetRoot(std::filesystem::absolute(settings.Data));
    Files::Steps().MakeFolder(Files::Data());
    Log::WriteTo(Files::Data() + "/log.txt");
    App::QuitOnSignals();
    OpenServices(settings.Cloud, settings.Friends, settings.Events);
    Stage stage(nullptr);
    Window window(Title, {720, 1280});
    Speaker::Open();
    Loader::useIntro = TutorialView::IsOffered = true;
    DeveloperTools::AreOffered = hasTools;
    Scenes::Load(settings.Scene);
    window.Run(stage);
    Speaker::Close();
    return 0;
}

int main(int count, char** arguments)
{
    Script::Settings settings{.File = "", .Scene = "Loader", .Data = "", .Cloud = "", .Friends = "", .Events = "", .GoOn = ""};
    bool hasTools = false;
    std::string content;
    for (int i = 1; i < count; ++i)
    {
        std::string_view name = arguments[i];
        if (name == "--tools")
        {
            hasTools = true;
            continue;
        }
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
            std::fputs("./play [--scene NAME] [--script FILE] [--data DIR] [--cloud DIR] [--friends DIR] [--events FILE] [--tools] "
                       "[--content ADDRESS]\n",
                       stderr);
            return 2;
        }
        *setting = arguments[i];
    }
    for (std::string* shared : {&settings.Cloud, &settings.Friends})
        if (!shared->empty()) *shared = std::filesystem::absolute(*shared);
    RegisterScenes();
    try
    {
        if (std::string file = Assets::FindMissing(); !file.empty())
            throw std::runtime_error(file + " is missing. Please install Thornwake Island again.");
        if (!content.empty()) TakeContentFrom(content);
        if (settings.File.empty()) return Play(settings, hasTools);
        Script script(settings);
        AddGameWords(script);
        return script.Run();
    }
    catch (const std::exception& error)
    {
        std::fprintf(stderr, "%s\n", error.what());
        if (settings.File.empty()) SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, Title, error.what(), nullptr);
        return 1;
    }
}
