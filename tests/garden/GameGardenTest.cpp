#include "garden/OpenGarden.h"
#include "ui/motion/ImageAnimate.h"

#include <gmock/gmock.h>

using namespace Engine;
using namespace ThornwakeIsland::Gardens;
using enum GardenAdditionType;

// One hibiscus and a card, with room for nothing that gets in its way.
static constexpr const char* OneHibiscus = "40,C,E,S,,3,,1,,,,,,100,,,,1,1,1,1,,,,,";

static GardenSaveGame Saved(const char* row, const char* tiles, int moves)
{
    GardenSaveGame save;
    save.levelId = 40;
    save.data = row;
    save.boardState = tiles;
    save.moves = moves;
    return save;
}

// What the hand does, and nothing else.
static void Follow(OpenGarden& open)
{
    const Node& hand = *open.stage.Find("GardenHand");
    const Vec2 from = open.Main().Object->WorldPosition();
    Vec2 furthest = from;
    for (int frame = 0; frame < 180; ++frame)
    {
        open.stage.Step();
        if ((hand.WorldPosition() - from).Length() > (furthest - from).Length()) furthest = hand.WorldPosition();
    }
    open.Drag(furthest);
}

// Whoever does what the hand does, and nothing else, wins.
TEST(GameGarden, ItsHandTeachesTheFirstLevel)
{
    for (auto [season, byMouse] : {std::pair(Season::Summer, false), {Season::Winter, false}, {Season::Summer, true}})
    {
        Input::ByMouse = byMouse;
        OpenGarden open(season, {}, season == Season::Winter ? "weald_hedge" : "");
        open.CloseNote(); // welcome
        EXPECT_EQ(open.Level().level, 1);
        open.CloseNote(); // what it is about
        for (int move = 0; move < 12 && open.garden->model->running && open.stage.Sees("GardenHand"); ++move)
        {
            Follow(open);
            open.stage.Run(1);
            EXPECT_EQ(open.garden->popup->HasContent(), move == 0) << "the first piece was well placed";
            if (move == 0) open.CloseNote();
        }
        EXPECT_GT(open.Level().goals[0].amount, 0) << "something ripens under the hand";
    }
    Input::ByMouse = false;
}

TEST(GameGarden, TurnsItsStarWhenPointsArrive)
{
    OpenGarden open(Season::Summer, Saved("40,C,E,S,,9,30,,,,,,,100,,,,1,1,1,1,,,,,", ",,,,E,H2", 9));
    open.CloseNote();
    auto isTurned = [&] { return open.stage.Find("GardenGoalPointItem")->GetBelow<ThornwakeIsland::ImageAnimate>()->IsPlaying(); };
    EXPECT_FALSE(isTurned());
    open.Drop(SUN, 1, 1);
    EXPECT_TRUE(open.stage.RunUntil(isTurned, 5));
    open.stage.Run(2);
    EXPECT_FALSE(isTurned());
    EXPECT_TRUE(open.stage.Sees("10/30"));
}

TEST(GameGarden, BeginsAnewWithNewerLevels)
{
    constexpr const char* Address = "https://levels.example/24.txt";
    OpenGarden open(Season::Summer, Saved(OneHibiscus, ",,,,E,H2", 2));
    open.CloseNote();
    open.stage.Answer(Address, "40,C,E,N,,7,,2,,,,,,100,,,,40,30,,30,,,,,");
    open.garden->Run(open.garden->LoadLevelData("https://levels.example/none.txt", true));
    open.stage.Run(1);
    EXPECT_EQ(open.Level().moves, 2) << "nothing came";
    open.garden->Run(open.garden->LoadLevelData(Address, true));
    open.stage.Run(1);
    EXPECT_EQ(open.Level().moves, 7);
}

TEST(GameGarden, ItsHandGoesOnWhereTheLevelWasLeft)
{
    GardenSaveGame save;
    save.levelId = 1;
    save.data = "1,C,U5,N,,,,1,,,,,,100,,,,40,30,,30,,,,,";
    save.boardState = ",,,,,,,,E,E,E,H1,E,E,E,E,,,,,,,,";
    save.moves = -1;
    OpenGarden open(Season::Summer, save);
    open.CloseNote();
    for (int move = 0; move < 2; ++move)
    {
        Follow(open);
        open.stage.Run(2);
    }
    EXPECT_EQ(open.Level().goals[0].amount, 1);
}

// A garden is saved whenever the game is, and the game may end at any moment.
TEST(GameGarden, LosesNoHarvestAndPaysNoneTwiceWheneverItEnds)
{
    std::vector<GardenSaveGame> moments;
    int cardsBefore = 0;
    std::vector<int> given;
    {
        OpenGarden open(Season::Summer, Saved(OneHibiscus, ",,,,E,H2", 3));
        open.CloseNote();
        open.Drop(SUN, 1, 1);
        for (int frame = 0; frame < 400; ++frame)
        {
            if (std::optional<GardenSaveGame> save = open.garden->GetSaveGame(); save && frame % 20 == 0)
            {
                moments.push_back(*GardenSaveGame::FromJson(save->ToJson()));
                given.push_back(open.cards);
            }
            open.stage.Step();
        }
        cardsBefore = open.cards;
    }
    EXPECT_EQ(cardsBefore, 1);
    for (size_t i = 0; i < moments.size(); ++i)
    {
        OpenGarden again(Season::Summer, moments[i]);
        again.stage.Run(6);
        if (given[i] == 1)
        {
            EXPECT_NE(again.Level().level, 40) << "after frame " << 20 * i;
            continue;
        }
        if (again.garden->popup->HasContent() && again.cards == 0) again.CloseNote(), again.stage.Run(4);
        EXPECT_EQ(again.cards, 1) << "after frame " << 20 * i;
    }
}

// Two that ripen at once leave weather behind. That takes its time, and so does what comes of a tap on it.
TEST(GameGarden, LosesNoWeatherWheneverItEnds)
{
    for (double after : {0.05, 0.4, 1.2})
        for (bool isTapped : {false, true})
        {
            GardenSaveGame save = Saved("40,C,E,S,,9,,9,,,,,,100,,,,1,1,1,1,,,,,", isTapped ? ",,,,SR,H1" : ",,,,H2,H2", 9);
            {
                OpenGarden open(Season::Summer, save);
                open.CloseNote();
                const GardenBoard& board = *open.garden->board;
                const Vec2 between = board.FromPerspective({board.tileSizeX, -1.5f * board.tileSizeY});
                open.Main().AddTileEncoded(std::vector{2, 0, int(SUN), int(SUN)});
                if (isTapped)
                    open.stage.Tap(*board.GetTile(0, 1)->Object);
                else
                    open.Drag(board.Object->ToWorld(between - Vec2{0, 0.68f * board.tileSizeY}));
                open.stage.Run(after);
                save = *open.garden->GetSaveGame();
            }
            OpenGarden again(Season::Summer, save);
            again.stage.Run(2);
            EXPECT_TRUE(GardenStateIds::IsSpecial(again.StateAt(0, 1))) << after << (isTapped ? ", tapped" : "");
            EXPECT_EQ(again.Level().goals[0].amount, isTapped ? 0 : 2) << after;
        }
}

// Such as the story of the snails, which begins with the button of the note.
TEST(GameGarden, ShowsTheNoteOfAWonLevelUntilItWasRead)
{
    constexpr const char* Snails = "3,C,S1,S,,3,,1,,,,,,100,,,,1,1,1,1,,,,,";
    std::optional<GardenSaveGame> unread, read;
    {
        GardenSaveGame save = Saved(Snails, ",,,,E,H2", 3);
        save.levelId = 3;
        OpenGarden open(Season::Summer, save);
        open.CloseNote();
        open.Drop(SUN, 1, 1);
        open.stage.Run(5);
        unread = open.garden->GetSaveGame();
        open.garden->TriggerStory("story_garden_snails");
        read = open.garden->GetSaveGame();
    }
    EXPECT_EQ(read->levelId, 4);
    OpenGarden again(Season::Summer, unread);
    EXPECT_EQ(again.Level().level, 3);
    again.stage.Run(4);
    EXPECT_TRUE(again.garden->popup->HasContent());
    EXPECT_TRUE(again.garden->IsBusy());
}

TEST(GameGarden, LetsTheCardFlyBeforeAStoryBegins)
{
    OpenGarden open(Season::Summer, Saved("40,E,E,S,,3,,1,,,,,,100,,,,1,1,1,1,,,,,", ",,,,E,H2", 3));
    std::string story;
    open.garden->OnStory.Add(open.garden, [&](const std::string& id) { story = id; });
    open.CloseNote();
    open.Drop(SUN, 1, 1);
    open.stage.Run(5);
    EXPECT_FALSE(open.stage.Sees("close note")) << "the story was won, too";
    open.garden->popup->OnOkClick();
    open.stage.Run(0.5);
    EXPECT_TRUE(open.stage.Sees("GardenGenieItem"));
    EXPECT_EQ(story, "");
    open.stage.Run(2);
    EXPECT_EQ(story, "story_garden_kettle");
    EXPECT_EQ(open.completed, 1);
}

// The card has been given, but nobody has pressed the button that leads to the story.
TEST(GameGarden, LosesNoStoryWhenItEndsBesideACard)
{
    std::optional<GardenSaveGame> save;
    {
        OpenGarden open(Season::Summer, Saved("40,E,E,S,,3,,1,,,,,,100,,,,1,1,1,1,,,,,", ",,,,E,H2", 3));
        open.CloseNote();
        open.Drop(SUN, 1, 1);
        open.stage.Run(5);
        EXPECT_EQ(open.cards, 1);
        save = GardenSaveGame::FromJson(open.garden->GetSaveGame()->ToJson());
    }
    OpenGarden again(Season::Summer, save);
    std::string story;
    again.garden->OnStory.Add(again.garden, [&](const std::string& id) { story = id; });
    again.stage.Run(4);
    EXPECT_EQ(again.garden->GetSaveGame()->levelId, 40);
    again.garden->popup->OnOkClick();
    EXPECT_EQ(story, "story_garden_kettle");
    EXPECT_NE(again.garden->GetSaveGame()->levelId, 40);
    EXPECT_EQ(again.cards, 0);
}

TEST(GameGarden, GoesOnAfterALossForGems)
{
    OpenGarden open(Season::Summer, Saved(OneHibiscus, ",,,,E,H1", 1));
    open.CloseNote();
    open.hasGems = false;
    open.Drop(WATER, 1, 1);
    open.stage.Run(4);
    EXPECT_TRUE(open.garden->popup->HasContent());
    open.garden->SpecialBuyMovesEnd();
    EXPECT_FALSE(open.garden->model->running) << "nothing is paid yet";
    EXPECT_TRUE(open.lastPurchase.isWanted());
    open.lastPurchase.callback(true);
    open.stage.Run(2);
    EXPECT_TRUE(open.garden->model->running);
    EXPECT_EQ(open.Level().moves, 5);
    EXPECT_EQ(open.StateAt(1, 1), "H2") << "the bed is as it was";

    open.Drop(SUN, 1, 1);
    open.stage.Run(5);
    EXPECT_EQ(open.cards, 1);
    EXPECT_FALSE(open.lastPurchase.isWanted()) << "it is won";
    EXPECT_TRUE(open.garden->IsBusy());
    open.CloseNote();
    EXPECT_EQ(open.completed, 1);
    EXPECT_NE(open.Level().level, 40);
    open.garden->Destroy();
    EXPECT_FALSE(open.lastPurchase.isWanted());
    open.lastPurchase.callback(true);
}

// The note is on its way out when the second tap comes.
TEST(GameGarden, SellsHelpOnceToWhoeverTapsTwice)
{
    OpenGarden open(Season::Summer, Saved(OneHibiscus, ",,,,E,H1", 1));
    open.CloseNote();
    open.Drop(WATER, 1, 1);
    open.stage.Run(4);
    const Node& buy = *open.stage.Find("buy moves");
    open.stage.Tap(buy);
    open.stage.Run(0.1);
    open.stage.Press(buy.WorldPosition());
    open.stage.Release();
    open.stage.Run(2);
    EXPECT_EQ(open.spent, 15);
    EXPECT_EQ(open.Level().moves, 5);
}

TEST(GameGarden, SellsNoWeatherThatDoesNothing)
{
    GardenSaveGame save = Saved("40,C,E,F,,30,,9,,,,,,100,,,,1,1,1,,,,1,", "L,H,T1", 9);
    save.season = Season::Winter;
    OpenGarden open(Season::Winter, save);
    open.CloseNote();
    open.garden->SpecialBuySun();
    EXPECT_EQ(open.spent, 0);
    open.garden->SpecialBuyRain();
    EXPECT_EQ(open.spent, 15) << "water freezes in the hole";
}

TEST(GameGarden, ThrowsNoLettuceAtTrees)
{
    GardenSaveGame save = Saved("40,C,E,I,,30,,9,,,,,,100,,,,1,1,1,,,,1,", "T1,T1,T1,T1,,T1,T1,,,T1,T1,,T1,T1,T1,T1,T1,T1,T1,T1", 9);
    save.season = Season::Winter;
    OpenGarden open(Season::Winter, save);
    open.stage.Run(3);
    EXPECT_THAT(open.stage.TextOf("buy lettuce"), testing::StartsWith("Buy"));
}

TEST(GameGarden, BeginsALostLevelAnew)
{
    OpenGarden open(Season::Summer, Saved(OneHibiscus, ",,,,E,H1", 1));
    open.CloseNote();
    open.Drop(WATER, 1, 1);
    open.stage.Run(4);
    open.CloseNote();
    EXPECT_EQ(open.Level().level, 40);
    EXPECT_EQ(open.Level().moves, 3);
    EXPECT_EQ(open.StateAt(1, 1), "E");
}

// Its last level sends the story on, also when the game ended after the card was given.
TEST(GameGarden, EndsWithItsGroupInWinter)
{
    std::optional<GardenSaveGame> save;
    {
        OpenGarden open(Season::Winter, {}, "weald_hedge");
        open.CloseNote();
        for (int level = 1; level <= 3; ++level)
        {
            EXPECT_EQ(open.Level().level, level);
            if (open.garden->popup->HasContent()) open.CloseNote();
            for (GardenLevelGoal& goal : open.Level().goals) goal.amount = goal.target;
            open.garden->board->CheckEndGame();
            open.stage.Run(4);
            EXPECT_EQ(open.cards, level);
            save = open.garden->GetSaveGame();
            open.CloseNote();
            EXPECT_EQ(open.wasLast, level == 3);
        }
    }
    OpenGarden again(Season::Winter, save, "weald_hedge");
    again.stage.Run(4);
    again.CloseNote();
    EXPECT_EQ(again.cards, 0);
    EXPECT_TRUE(again.wasLast);
}

// Between trees there is hardly ever room for a square. Then another piece is dealt when the note is closed.
TEST(GameGarden, JudgesAWinterBedWhenItHasBegun)
{
    OpenGarden open(Season::Winter);
    ASSERT_TRUE(open.garden->model->SetData("40,C,E,F,16T1,,,9,,,,,,50,,,50,100,,,,,,1,"));
    for (int i = 0; i < 10; ++i)
    {
        open.garden->Interrupt();
        open.garden->LoadGame({.season = Season::Winter, .levelId = 40}); // the bed before it was won, and then the program ended
        open.stage.Run(1);
        open.CloseNote();
        EXPECT_TRUE(open.garden->model->running);
    }
}

// In winter the story tells what comes of it.
TEST(GameGarden, OpensTheCageOnlyInSummer)
{
    for (Season season : {Season::Summer, Season::Winter})
    {
        OpenGarden open(season, GardenSaveGame{.season = season, .levelId = 40, .data = "40,C,U2,F,,,1,,,,,,,100,,,,1,,,,,,,,"});
        int opened = 0;
        open.garden->OnCageUnlock.Add(open.garden, [&] { ++opened; });
        open.CloseNote();
        open.Level().goals[0].amount = 1;
        open.garden->board->CheckEndGame();
        open.stage.Run(4);
        EXPECT_TRUE(open.garden->popup->HasContent());
        EXPECT_EQ(opened, season == Season::Summer);
    }
}

// Stories and others may give them at any time.
TEST(GameGarden, TakesInBoostersWhileItIsOpen)
{
    GardenSaveGame save = Saved(OneHibiscus, ",,,,V", 3), gift;
    save.specialBomb = 1;
    gift.specialBomb = 1;
    OpenGarden open(Season::Summer, save);
    open.CloseNote();
    open.garden->AddSpecials(gift);
    open.garden->SpecialBuyShovel();
    open.stage.Run(2);
    EXPECT_EQ(open.StateAt(0, 1), "E");
    EXPECT_EQ(open.spent, 0) << "the player's own come first";
    EXPECT_EQ(open.garden->GetSaveGame()->specialBomb, 1);
}

TEST(GameGarden, ItsHandHelpsWhoeverHesitates)
{
    std::string snails = "V";
    for (int i = 1; i < 24; ++i) snails += ",V";
    GardenSaveGame save = Saved("40,C,E,F,,9,,1,,,,,,100,,,,1,1,1,1,,,,,", snails.c_str(), 9);
    save.currentPiece = {1, 0, int(WATER)};
    OpenGarden open(Season::Summer, save);
    open.CloseNote();
    open.stage.Run(3);
    EXPECT_FALSE(open.stage.Sees("GardenHand"));
    open.stage.Run(3);
    EXPECT_TRUE(open.stage.Sees("GardenHand")) << "a piece that fits nowhere can be put aside";
    open.Drag(open.garden->storage[1]->Object->WorldPosition());
    open.stage.Step();
    EXPECT_TRUE(open.garden->storage[1]->item);
}
