#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "garden/GardenController.h"
#include "garden/board/GardenBoard.h"
#include "garden/board/effects/GardenButton.h"
#include "garden/board/pieces/GardenStorage.h"
#include "garden/board/pool/Pooler.h"
#include "scenes/Subjects.h"
#include "scenes/garden/Bed.h"

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

namespace
{

// A bed to play with: no notes, no rewards, and help is free. After a level comes the next one.
class LooseBed : public GardenController
{
public:
    void Open(Season season, int level)
    {
        growth.ReadGrowth(season);
        model = std::make_unique<GardenModel>(growth);
        Object->AddChild("pools", [](Node& pools) { pools.Add<Pooler>().PoolDefinitions = BedPools(); });
        AddHelp();
        background = &AddBed(*Object, *this);
        AddAir(*Object, *this);
        for (GardenStorage* slot : storage) slot->Init(*this);
        board->Init(*this);
        model->OnLevelUpdate.Add(this, &LooseBed::ShowGround);
        Load(level);
    }

    void EndGame(EndGameType end) override
    {
        if (!model->running) return;
        model->running = false;
        Run(GoOn(end == EndGameType::WIN));
    }

private:
    void AddHelp()
    {
        constexpr float Below = -215;
        auto add = [this](const char* name, const char* icon, float x, auto help)
        {
            GardenButton& booster = AddBooster(*Object, name, icon, {x, Below});
            booster.SetData(0, 3, {}, true, true);
            booster.button->Clicked.Add(this, help);
        };
        add("new piece", "garden_new_piece", -54, [this] { storageMain->DiscardTile(); });
        if (growth.IsWinter())
            add("sun", "garden_sun", 54, [this] { board->SpecialSun(); });
        else
            add("lettuce", "garden_lettuce", 54, [this] { board->RemoveVermin(); });
    }

    void ShowGround() { background->Picture = Surroundings(); }

    void Load(int level)
    {
        model->LoadLevel(level);
        model->StartLevel();
    }

    Routine GoOn(bool isWon)
    {
        co_await Wait(1.5f);
        if (isWon)
            model->NextLevel(1, true);
        else
            model->RestartLevel();
        model->StartLevel();
    }

    Image* background = nullptr;
};

void ShowBed(Node& screen, Season season, int level)
{
    Pooler::Destroy(); // the page before this one goes only at the end of the frame
    screen.AddChild("garden", [](Node& node) { node.Stretch(); }).Add<LooseBed>().Open(season, level);
}

}

}

namespace ThornwakeIsland
{

extern const Exhibit BedPages{
    .Pages = {
        {"GardenBoard", [](Engine::Node& screen) { Gardens::ShowBed(screen, Gardens::Season::Summer, 9); }},
        {"WinterGardenBoard", [](Engine::Node& screen) { Gardens::ShowBed(screen, Gardens::Season::Winter, 16); }},
    }};

}
