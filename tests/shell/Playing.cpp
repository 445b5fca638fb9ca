#include "Playing.h"

#include "content/records/Amount.h"
#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/device/App.h"
#include "engine/device/Files.h"
#include "engine/draw/driver/Drawing.h"
#include "rules/helpers/ItemExtension.h"
#include "scenes/Register.h"
#include "shell/game/Game.h"
#include "story/StoryBook.h"
#include "story/StoryChoice.h"
#include "story/StoryManager.h"
#include "story/StoryPage.h"
#include "story/logbook/LogbookView.h"

namespace ThornwakeIsland
{

using namespace Engine;

Playing::Playing()
{
    static bool once = (RegisterScenes(), true);
    EXPECT_TRUE(once);
}

std::string Playing::Start()
{
    Drawing::Current().IsBlind = true;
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

void Playing::Quit()
{
    App::Quitting.Raise();
    stage.Restart();
}

int Playing::Stock(const std::string& item)
{
    return Logic::ItemExtension::Available(Data::Collection::GetObject<Data::Item>(item));
}

void Playing::SetStock(const std::string& item, float amount)
{
    Data::Collection::GetObject<Data::Item>(item)->Amount->RawCurrent = amount;
}

std::vector<std::string> Playing::Saves()
{
    std::vector<std::string> names;
    for (const FileInfo& file : Files::List(Files::Data() + "/island/autosave")) names.push_back(file.Name);
    return names;
}

}
