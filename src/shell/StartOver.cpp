#include "shell/StartOver.h"

#include "engine/core/Log.h"
#include "engine/device/Files.h"
#include "engine/device/Preferences.h"
#include "rules/garden/GardenSaveGame.h"
#include "rules/installation/Installation.h"
#include "save/SaveLoad.h"

namespace ThornwakeIsland::StartOver
{

using namespace Engine;
using namespace Gardens;

// As long as this file is there, what is left of the island counts as gone.
static std::string Mark()
{
    return Files::Data() + "/starting_over";
}

static void Clear()
{
    Data::Installation::SaveLoad().DeleteAll();
    for (Season season : {Season::Summer, Season::Winter}) Preferences::Delete(GardenSaveGame::PreferenceOf(season));
    Preferences::Save();
    Files::Delete(Mark());
    Files::Steps().SyncFolder(Files::Data());
}

void Begin()
{
    if (FileError error = Files::WriteWhole(Mark(), "")) Log::Warn("the old island has to go without a mark: " + error.Words());
    Clear();
}

void Finish()
{
    if (!Files::Exists(Mark())) return;
    Log::Info("an island that was given up is cleared away");
    Clear();
}

}
