#include "garden/host/DialogGarden.h"

#include "content/store/Collection.h"
#include "garden/GameGarden.h"
#include "ui/game/Game.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using Data::Collection;
using Gardens::GardenSaveGame;

static constexpr const char* SavedAs = "garden";

static std::optional<GardenSaveGame> Saved()
{
    return GardenSaveGame::FromJson(Collection::LoadGardenData(SavedAs).Or(""));
}

void DialogGarden::OnCreate()
{
    GardenHost::OnCreate();
    instance = this;
    GameMember::Join(Place::Garden, this);
    GardenSaveGame::OnGift.Add(this, &DialogGarden::OnGift);
}

void DialogGarden::Start()
{
    game->Init(Saved());
}

void DialogGarden::Save()
{
    if (std::optional<std::string> progress = Progress()) Collection::SaveGardenData(SavedAs, *progress);
}

void DialogGarden::OnLevelCompleted(bool)
{
    Save();
    Game::ScheduleAutoSave();
    ShowAd();
}

void DialogGarden::OnGift(const GardenSaveGame& boosters)
{
    if (game) game->AddSpecials(boosters);
}

}
