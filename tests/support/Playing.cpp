#include "support/Playing.h"

#include "content/records/Amount.h"
#include "content/records/game/CookBookVersion.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Location.h"
#include "content/store/Collection.h"
#include "engine/device/App.h"
#include "engine/device/Files.h"
#include "engine/device/Worker.h"
#include "engine/draw/driver/Drawing.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/installation/Installation.h"
#include "rules/work/Work.h"
#include "save/SaveLoad.h"
#include "save/records/EnumMembers.h"
#include "scenes/Register.h"
#include "story/StoryBook.h"
#include "story/StoryChoice.h"
#include "story/StoryManager.h"
#include "story/StoryPage.h"
#include "story/StoryReader.h"
#include "story/fight/Fight.h"
#include "story/logbook/LogbookView.h"
#include "ui/game/Game.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;

Playing::Playing()
{
    RegisterScenes();
    Fight::onFightStart.Add(&listener, [this](const std::shared_ptr<Fight>& begun) { fight = begun; });
}

std::string Playing::Start()
{
    Drawing::Current().IsBlind = true;
    fight = nullptr;
    stage.Load("Loader");
    bool isReady = stage.RunUntil([] { return Game::IsReady(); }, 3);
    return isReady ? "" : stage.TextOf("progress");
}

void Playing::AnswerStories()
{
    for (int quiet = 0; quiet < 3; ++quiet)
    {
        const StoryBook* book = StoryManager::instance->Current();
        if (std::shared_ptr<StoryPage> page = book ? book->Page() : nullptr)
        {
            page->Choices.front()->Select();
            quiet = 0;
        }
        stage.Run(1);
    }
    LogbookView::instance->Hide();
    stage.Run(1);
}

bool Playing::AnswerOne()
{
    stage.Run(0.5);
    if (std::shared_ptr<Fight> running = fight; running && running->storyReader)
    {
        Random::Shared().Feed({1});
        const FightState state = running->Attack();
        if (!state.fightPeopleWin && !state.fightEnemyWin) return true;
        fight = nullptr;
        running->storyReader->Read(state.fightEnemyWin ? running->lose : running->win);
        return true;
    }
    const StoryBook* book = StoryManager::instance->Current();
    std::shared_ptr<StoryPage> page = book ? book->Page() : nullptr;
    if (!page) return false;
    auto looksAgainForNothing = [](const std::shared_ptr<StoryChoice>& choice)
    {
        const StoryChoice::Attributes* dip = choice->FindMeta("grind");
        return dip && StoryChoice::ValueOf(*dip, "id") == "retry" && !choice->HasFlag(ChoiceType::Cost);
    };
    auto again = std::ranges::find_if(page->Choices, looksAgainForNothing);
    (again != page->Choices.end() ? *again : page->Choices[size_t(luck.Range(0, int(page->Choices.size())))])->Select();
    return true;
}

void Playing::AnswerByLuck()
{
    for (int quiet = 0, answers = 0; quiet < 3 && answers < 200; ++answers) quiet = AnswerOne() ? 0 : quiet + 1;
}

void Playing::SetOut(const char* place)
{
    auto* site = Data::Collection::GetObject<Data::Location>(place);
    auto* person = Data::Collection::GetObject<Data::Person>("person_adam");
    person->Energy->RawCurrent = person->Energy->Max;
    Logic::Work::Add(site, person);
    Logic::Work::Send(site);
}

void Playing::SendTo(const char* place)
{
    SetOut(place);
    Logic::Work::Rush(Data::Collection::GetObject<Data::Location>(place));
    stage.Run(3);
}

void Playing::Quit()
{
    App::Quitting.Raise();
    Worker::FinishAll();
    stage.Restart();
}

int Playing::Stock(const std::string& item)
{
    return Logic::ItemExtension::Available(Data::Collection::GetObject<Data::Item>(item));
}

std::string Playing::SaveOfNewerProgram()
{
    Data::GameData* game = Data::Collection::GameData();
    game->CookBookVersion->Version += 1;
    std::string saves[2];
    for (auto type : {Data::ExploreType::Hunt, Data::ExploreType::Pirate})
    {
        Data::Collection::GetObject<Data::Explore>("explore_ridge")->Type = type;
        saves[type == Data::ExploreType::Pirate] = *Data::Installation::SaveLoad().GameDataToByteArray(game);
    }
    *std::ranges::mismatch(saves[0], saves[1]).in1 = Format::MembersOf<Data::ExploreType>;
    return saves[0];
}

void Playing::SetStock(const std::string& item, float amount)
{
    Data::Collection::GetObject<Data::Item>(item)->Amount->RawCurrent = amount;
}

void Playing::Shoot(const char* name)
{
    const char* folder = getenv("SHOTS");
    if (!folder) return;
    Drawing::Current().IsBlind = false;
    stage.Run(0.1);
    stage.Picture(std::string(folder) + "/" + name + ".png");
    Drawing::Current().IsBlind = true;
}

std::vector<std::string> Playing::Saves()
{
    std::vector<std::string> names;
    for (const FileInfo& file : Files::List(Files::Data() + "/island/autosave")) names.push_back(file.Name);
    return names;
}

}
