#include "garden/host/DialogGardenWinter.h"

#include "content/store/Collection.h"
#include "garden/GameGarden.h"
#include "garden/host/DialogGarden.h"
#include "story/Garden.h"
#include "story/logbook/LogbookView.h"
#include "ui/game/Game.h"
#include "ui/views/GameMember.h"

#include <utility>

namespace ThornwakeIsland
{

using Gardens::GardenSaveGame;

void DialogGardenWinter::OnCreate()
{
    GardenHost::OnCreate();
    instance = this;
    GameMember::Join(Place::WinterGarden, this);
    Garden::onGardenStart.Add(this, &DialogGardenWinter::OnGardenStart);
}

void DialogGardenWinter::OnGardenStart(const std::shared_ptr<Garden>& garden)
{
    LogbookView::Leave();
    Show(garden);
}

void DialogGardenWinter::Show(const std::shared_ptr<Garden>& garden)
{
    if (DialogGarden::instance) DialogGarden::instance->Hide(); // only one garden can be open
    (state == DialogState::CLOSED ? storyGarden : nextGarden) = garden;
    Show();
}

void DialogGardenWinter::Start()
{
    const std::string group = storyGarden ? storyGarden->GroupId.Value() : "";
    std::optional<GardenSaveGame> save;
    if (storyGarden) save = GardenSaveGame::FromJson(storyGarden->Start().Or(""), Gardens::Season::Winter);
    if (save && save->groupId != group) save.reset();
    game->Init(std::move(save), group);
}

void DialogGardenWinter::Save()
{
    std::optional<std::string> progress = Progress();
    if (!progress) return;
    if (storyGarden)
        storyGarden->Save(*progress);
    else
        Data::Collection::SaveGardenData("winter", *progress);
}

// The story goes on without its garden, also when there was nothing to play yet.
void DialogGardenWinter::Leave()
{
    if (!storyGarden) return Save();
    std::shared_ptr<Garden> left = std::exchange(storyGarden, nullptr);
    left->End(Progress().value_or(left->Start().Or("")), false);
}

// A story keeps what was won itself. A garden that belongs to none is saved with the game.
void DialogGardenWinter::OnLevelCompleted(bool isLast)
{
    std::optional<std::string> progress = Progress();
    std::shared_ptr<Garden> garden = isLast ? std::exchange(storyGarden, nullptr) : storyGarden;
    if (!garden)
    {
        Save();
        Game::ScheduleAutoSave();
    }
    else if (progress)
        garden->LevelComplete(*progress, isLast);
    if (isLast) Hide();
    ShowAd();
}

void DialogGardenWinter::OnHideEnd()
{
    GardenHost::OnHideEnd();
    if (nextGarden) Show(std::exchange(nextGarden, nullptr));
}

void DialogGardenWinter::Unload()
{
    GardenHost::Unload();
    storyGarden = nextGarden = nullptr;
}

}
