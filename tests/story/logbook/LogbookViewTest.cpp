#include "story/logbook/LogbookView.h"

#include "content/language/Localization.h"
#include "content/records/items/Item.h"
#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "engine/input/Onlooker.h"
#include "engine/input/ScrollView.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/installation/Installation.h"
#include "save/SaveLoad.h"
#include "shell/DataLoader.h"
#include "shell/LaborTrackerView.h"
#include "story/StoryPage.h"
#include "story/StoryScreen.h"
#include "story/logbook/LogbookFile.h"
#include "story/logbook/LogbookItems.h"
#include "ui/game/Game.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;

class LogbookScreen : public StoryScreen
{
};

TEST_F(LogbookScreen, StaysUntilItHasAnAnswer)
{
    Tell("story_man_in_the_barrel");
    stage.Key(Key::Back);
    stage.Run(0.5);
    EXPECT_TRUE(stage.Sees(Localization::Get(643))) << "it says why";
    EXPECT_FALSE(Answers().empty());
}

// What touched before touches afterwards, and nothing lies on anything else.
TEST_F(LogbookScreen, FollowsTheWindow)
{
    Screen::SetWindow({585, 1040});
    Tell("story_man_in_the_barrel");
    for (Vec2 shape : {Vec2{1400, 800}, {585, 900}, {585, 1040}, {480, 800}})
    {
        Screen::SetWindow(shape);
        stage.Run(0.5);
        std::vector<LogbookViewItem*> items = stage.Find("logbook")->AllBelow<LogbookViewItem>();
        std::erase_if(items, [](LogbookViewItem* item) { return !item->Object->IsShown(); });
        std::ranges::sort(items, {}, [](LogbookViewItem* item) { return item->Object->Position().Y; });
        for (size_t i = 1; i < items.size(); ++i)
        {
            const Node &below = *items[i - 1]->Object, &above = *items[i]->Object;
            EXPECT_NEAR(above.Position().Y - above.Size().Y, below.Position().Y + 1, 0.01) << shape.X << " x " << shape.Y;
        }
    }
}

TEST_F(LogbookScreen, TakesOneAnswerFromTwoFingers)
{
    Tell("story_first_morning");
    Vec2 size = Screen::PixelSize();
    int finger = 1;
    for (auto kind : {Pointers::Kind::Press, Pointers::Kind::Release})
        for (const char* answer : {"Count the biscuits.", "Count the planks."})
        {
            Vec2 at = Find(answer).WorldPosition() * (size.X / Screen::DesignSize().X) + size / 2;
            stage.pointers.Post(kind, at, finger++ % 2);
        }
    stage.Step();
    Wait();
    Answer("Break it in two.");
    Wait();
    EXPECT_TRUE(IsOver());
    auto stock = [](const char* id) { return Logic::ItemExtension::Available(Data::Collection::GetObject<Data::Item>(id)); };
    EXPECT_EQ(stock("resource_food"), 105);
    EXPECT_EQ(stock("resource_wood"), 100);
}

// Whoever touches the page a little while it still moves gets to see the next answers as well.
TEST_F(LogbookScreen, GoesOnMovingAfterASmallPull)
{
    Tell("story_man_in_the_barrel");
    Answer(Answers().front());
    stage.Run(0.4);
    const Node& page = *LogbookView::instance->scrollRect->Content;
    ASSERT_LT(page.Position().Y, -10);
    stage.Press({0, 0});
    stage.Move({0, -12}, 0.1);
    stage.Release();
    stage.Run(2);
    EXPECT_FLOAT_EQ(page.Position().Y, 0);
}

TEST_F(LogbookScreen, CanBeClosedWhenNobodyCanAnswer)
{
    Write("<description>Rain.</description><choice><title>Watch a film.</title><ad/></choice>");
    Answer("Watch a film."); // there is none
    stage.Run(1);
    ASSERT_TRUE(stage.Sees(Localization::Get(124)));
    stage.Tap(*stage.Find("LogbookViewItemClose"));
    stage.Run(2);
    EXPECT_FALSE(stage.Sees("logbook"));
}

TEST_F(LogbookScreen, SellsWhatASearchHasNotFound)
{
    auto* reef = Data::Collection::GetObject<Data::Explore>("explore_reef");
    Data::Collection::GetObject<Data::Item>("resource_gem")->Amount->RawCurrent = 500;
    Write("<description>Mud.</description><choice><title>Dry.</title></choice><addon type='PartShop'/>");
    for (int left = reef->Search->Parts.Count(); left > 0; --left)
    {
        EXPECT_TRUE(Logic::LocationExtension::HasAvailableParts(reef));
        stage.Tap(*Onlooker().Find("LogbookPartShopAddon/well/buy"));
        stage.Run(1);
        if (stage.Sees("confirmation")) stage.Tap(*stage.Find("confirmation/body/yes"));
        stage.Run(1);
    }
    EXPECT_FALSE(stage.Sees("LogbookPartShopAddon/well/buy"));
    EXPECT_TRUE(Logic::BaseExtension::IsFull(reef->Amount)) << "there is nothing left to look for";
    Answer("Dry.");
    Wait();
}

// What was made while nobody played is told above a story, too, when the machine has slept.
TEST_F(LogbookScreen, SellsNoAnswerToWhoeverThanksTwice)
{
    std::string answers;
    for (int i = 1; i <= 4; ++i)
        answers += fmt::format("<choice><title>{}</title><cost><itemModifier id='resource_wood' current='-1'/></cost></choice>", i);
    Data::Collection::GetObject<Data::Item>("resource_wood")->Amount->RawCurrent = 9;
    Write("<description>Mud.</description>" + answers);
    Logic::LaborGain::Production made;
    for (const char* id : {"resource_food", "resource_stone", "resource_rope"}) made.Set(Data::Collection::GetObject<Data::Item>(id), 9);
    auto gain = std::make_shared<Logic::LaborGain>();
    gain->Add(made);
    LaborTrackerView::Show(gain, {});
    stage.Run(1);
    const Vec2 key = stage.Find("labor tracker/body/ok")->WorldPosition();
    auto tap = [&](double rest)
    {
        stage.Press(key);
        stage.Release();
        stage.Run(rest);
    };
    tap(0.6);
    tap(1.1);
    EXPECT_EQ(Answers().size(), 4u);
    tap(1.1);
    EXPECT_TRUE(Answers().empty()) << "now they have seen it";
}

// Also of one that is gone by the next day, and is remembered by something in the camp.
TEST_F(LogbookScreen, ShowsAPlaceBesideTheFirstWordsFromThere)
{
    auto* door = New<Data::HuntExplore>();
    LogbookView::instance->AddPage(
        {.Owner = door, .Blocks = {{.hasText = true, .text = "Knock."}, {.hasText = true, .text = "Knock."}}, .Choices = {}});
    LogbookView::instance->Show();
    stage.Run(4);
    std::vector<bool> places;
    for (const auto* bubble : LogbookView::instance->Object->AllBelow<LogbookViewItemLocation>())
        places.push_back(bubble->icon->IsActive());
    ASSERT_GE(places.size(), 2u);
    EXPECT_EQ(std::vector(places.end() - 2, places.end()), (std::vector{true, false}));
}

// Saved elsewhere, and fetched in the middle of a page.
TEST_F(LogbookScreen, MakesRoomForAnotherGame)
{
    Data::GameData* fetched = Data::Installation::SaveLoad().DeepClone(Data::Collection::GameData());
    Tell("story_ridge_slip");
    DataLoader::Instance()->Load(fetched);
    Wait();
    ASSERT_TRUE(IsOver());
    Tell("story_lamp_lit");
    EXPECT_EQ(Answers().size(), 2u);
}

TEST_F(LogbookScreen, KeepsItsNewestThirtyEntries)
{
    for (int day = 0; day < 9; ++day)
    {
        Tell("story_ridge_slip");
        for (const char* words : {"Fetch him, then the sandwich.", "Fetch the sandwich."})
        {
            Answer(words);
            Wait();
        }
    }
    auto entries = [] { return LogbookView::instance->scrollRect->Content->Children().size(); };
    EXPECT_EQ(entries(), 30u);
    EXPECT_EQ(LogbookFile::Load().size(), 30u);

    stage.Restart();
    stage.Load("stories");
    Wait();
    Tell("story_lamp_lit");
    EXPECT_EQ(entries(), 30u) << "those of yesterday are there again, and make room for the new ones";
}

// Wherever the power fails while the game is saved, the story goes on below what was read before.
TEST_F(LogbookScreen, KeepsEachPageOnceWhenTheProgramEnds)
{
    const char *onward = "Fetch him, then the sandwich.", *ending = "Fetch the sandwich.";
    auto told = [&] // since the last story ended
    {
        std::vector<std::string> words;
        for (Node* entry : LogbookView::instance->scrollRect->Content->Children())
            if (const LogbookData* data = entry->Get<LogbookViewItem>()->Data(); data && !data->text.IsEmpty())
                data->text == ending ? words.clear() : words.push_back(data->text.Value());
        return words;
    };
    for (auto loss : {MemoryDisk::Loss::Names, MemoryDisk::Loss::Bytes})
    {
        bool isSaved = false;
        for (int steps = 0; !isSaved; ++steps)
        {
            Tell("story_ridge_slip");
            Game::Instance()->Save();
            std::vector<std::string> before = told();
            Answer(onward);
            Wait();
            std::vector<std::string> after = told();
            ASSERT_GT(after.size(), before.size() + 1);
            int taken = stage.Disk().StepsTaken();
            stage.Disk().CutPowerAfter(steps);
            Game::Instance()->Save();
            isSaved = stage.Disk().StepsTaken() - taken <= steps;
            stage.Disk().PowerUp(loss);
            stage.Restart();
            stage.Load("stories");
            Wait();

            bool isAnswered = Answers() == std::vector<std::string>{ending};
            EXPECT_TRUE(isAnswered || !isSaved);
            EXPECT_EQ(told(), isAnswered ? after : before) << "after " << steps << " steps";
            if (!isAnswered) Answer(onward);
            Wait();
            Answer(ending);
            Wait();
        }
    }
}

}
