#include "content/records/Assignment.h"
#include "content/records/people/Person.h"
#include "content/records/places/Forage.h"
#include "engine/core/Stage.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Widgets.h"
#include "support/Island.h"
#include "support/Strip.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/dials/HorizontalDialView.h"
#include "ui/views/LocationViews.h"
#include "ui/widgets/DarkInteractive.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

using namespace Engine;

namespace ThornwakeIsland
{

namespace
{

class Card : public BasicLocationView<Data::Forage>
{
public:
    int drawn = 0;
    void Refresh() override { ++drawn; }
};

class Dial : public HorizontalDialView<Data::Forage, Card>
{
public:
    using HorizontalDialView::delayDialHide, HorizontalDialView::delayDialShow;

    bool VisibiltyChecker(Data::Forage* place) override { return !Logic::LockExtension::IsLocked(place); }
    const std::vector<Card*>& Cards() const { return viewList; }

    void Init() override
    {
        HorizontalDialView::Init();
        handleStartDistance = 0;
        handleEndDistance = 100;
        handleHiddenDistance = -100;
        dialEndDistance = 80;
    }
};

}

// Nine places, each on a card 50 high, with 10 between them. The strip lies right of the screen.
class Dials : public Island
{
protected:
    static constexpr Vec2 Middle{150, 0};

    static void SetUpTestSuite()
    {
        RegisterTemplates();
        Pool::Named("views").Register("DialCard",
                                      [](Node& node)
                                      {
                                          node.SetSize({60, 50});
                                          node.Add<Image>();
                                          Card& card = node.Add<Card>();
                                          card.statsContainer = &node;
                                      });
    }

    Dials()
    {
        std::string places;
        for (int i = 1; i <= 9; ++i) places += fmt::format("<forage id='place{}'/>", i);
        Start(Compile(places));
        stage.Add("camera", [](Node& node) { node.Add<Camera>(); });
        stage.Add("dial", [this](Node& node) { Build(node); });
        dial->Init();
        for (int i = 1; i <= 9; ++i) Play(fmt::format("<unlock><one id='place{}'/></unlock>", i));
        Load();
    }
    ~Dials() override { GameNavigation::Destroy(); }

    void Build(Node& node)
    {
        dial = &node.Add<Dial>();
        dial->groupId = "forage";
        dial->groupViewName = "DialCard";
        dial->canvas = &node.Add<Canvas>();
        dial->canvas->View = &node.AddChild("dial camera").Add<Camera>();

        Node& ground = node.AddChild("ground");
        ground.SetSize({2000, 2000});
        ground.Add<Graphic>();
        dial->backgroundCanvasGroup = &ground.Add<CanvasGroup>();
        dial->backgroundCanvasGroup->Alpha = 0;
        dial->darkInteractive = &ground.Add<DarkInteractive>();

        AddStrip(node, *dial).SetPosition(Middle);

        Node& handle = node.AddChild("handle");
        handle.Add<Image>();
        dial->handleCanvas = &handle.Add<Canvas>();
        dial->baseHandleView = &handle.Add<BasicHandleView>();
        dial->baseHandleView->statsContainer = &handle;
        dial->baseHandleView->emptyHandle = &node.AddChild("empty").Add<EmptyHandleView>();
    }

    void Load()
    {
        dial->Load();
        stage.Run(2);
    }

    void Open()
    {
        dial->Open();
        stage.Run(1);
    }

    // The cards still glide afterwards. Answers where the finger began.
    Vec2 OpenAndThrow()
    {
        Open();
        const Vec2 finger = Middle + Vec2{80, 0};
        stage.Press(finger);
        stage.Move(finger + Vec2{0, 60}, 0.06);
        stage.Release();
        stage.Run(0.1);
        return finger;
    }

    static Data::Forage* Place(int number) { return Data::Collection::GetObject<Data::Forage>(fmt::format("place{}", number)); }
    std::string Chosen() const { return dial->CurrentModel() ? dial->CurrentModel()->Id.Value() : ""; }
    float Handle() const { return dial->baseHandleView->Object->Position().X; }

    // The card that stands in the middle of the strip.
    std::string InTheMiddle() const
    {
        for (Card* card : dial->Cards())
            if (std::abs(card->Object->WorldPosition().Y) < 0.6f) return card->Model()->Id.Value();
        return "none";
    }

    Stage stage;
    Dial* dial = nullptr;
};

TEST_F(Dials, FinishWhatTheyBeganBeforeTheyTurnRound)
{
    EXPECT_EQ(Handle(), 0);
    stage.Sounds();
    dial->Open();
    dial->Open(); // in the same frame
    EXPECT_EQ(stage.Sounds(), std::vector<std::string>({"dial_open_horizontal"}));
    stage.Run(0.2);
    EXPECT_TRUE(dial->IsOpen());
    EXPECT_EQ(GameNavigation::Count(), 1);
    dial->Close();
    stage.Run(0.1);
    EXPECT_EQ(GameNavigation::Count(), 1) << "it still opens";
    stage.Run(1);
    EXPECT_FALSE(dial->IsOpen());
    EXPECT_EQ(GameNavigation::Count(), 0);
    EXPECT_EQ(dial->canvas->View->Object->Position().X, 0);

    dial->Open();
    stage.Run(0.2);
    dial->Close();
    dial->Open();
    stage.Run(1);
    EXPECT_TRUE(dial->IsOpen());
    EXPECT_EQ(dial->canvas->View->Object->Position().X, -80);
    EXPECT_EQ(Handle(), -100);

    GameNavigation::Back();
    stage.Run(1);
    EXPECT_FALSE(dial->IsOpen()) << "the back key closes it";
}

TEST_F(Dials, TakeTheirHandlesAwayWithTheirLastPlace)
{
    dial->SetUseEmpty(true);
    for (int i = 1; i <= 9; ++i) Logic::LockExtension::Lock(Place(i));
    dial->Refresh();
    stage.Run(2);
    EXPECT_EQ(Handle(), 100);
    EXPECT_TRUE(dial->IsEmptyOpen());

    dial->SetUseEmpty(false);
    stage.Run(1);
    EXPECT_FALSE(dial->IsEmptyOpen());
    dial->SetUseEmpty(true);
    stage.Run(1);
    EXPECT_TRUE(dial->IsEmptyOpen());

    Logic::LockExtension::Unlock(Place(4));
    dial->Refresh();
    stage.Run(2);
    EXPECT_EQ(Handle(), 0);
    EXPECT_TRUE(dial->IsEmptyClosed());
    EXPECT_EQ(Chosen(), "place4");
    EXPECT_EQ(dial->baseHandleView->Model(), Place(4));
}

TEST_F(Dials, ChooseTheCardThatAFingerBringsToTheMiddle)
{
    Open();
    EXPECT_EQ(InTheMiddle(), "place1");

    // By the finger: what passes the middle is chosen at once.
    Vec2 finger = Middle + Vec2{80, 0}; // the camera has moved
    stage.Press(finger);
    stage.Move(finger + Vec2{0, 130}, 0.5);
    EXPECT_EQ(Chosen(), "place3");
    stage.Run(0.5);
    stage.Release(); // after it was held still
    stage.Run(0.5);
    EXPECT_EQ(InTheMiddle(), "place3");

    // A flick goes on by itself.
    stage.Press(finger);
    stage.Move(finger + Vec2{0, 60}, 0.06);
    stage.Release();
    EXPECT_GT(dial->scrollRect->Velocity.Y, 75);
    stage.Run(3);
    EXPECT_EQ(InTheMiddle(), Chosen());
    EXPECT_GT(Chosen(), "place4");
    EXPECT_EQ(dial->baseHandleView->Model(), dial->CurrentModel());
    EXPECT_EQ(dial->scrollRect->Velocity, Vec2());

    // The wheel turns to the next card, and one that goes leaves no gap.
    std::string present = Chosen();
    stage.pointers.PostWheel(Camera::Main()->WorldToScreen(finger), 1);
    stage.Run(0.5);
    EXPECT_LT(Chosen(), present);
    EXPECT_EQ(InTheMiddle(), Chosen());
    Logic::LockExtension::Lock(Place(2));
    dial->Refresh();
    stage.Run(0.5);
    EXPECT_EQ(InTheMiddle(), Chosen());

    // A tap on the dark ground closes it, and the chosen card is in the middle when it opens again.
    std::string chosen = Chosen();
    stage.Tap(*dial->darkInteractive->Object);
    stage.Run(1);
    EXPECT_FALSE(dial->IsOpen());
    Open();
    EXPECT_EQ(InTheMiddle(), chosen);
}

TEST_F(Dials, ChooseTheCardThatIsTappedWhileTheyGlide)
{
    Vec2 finger = OpenAndThrow();
    stage.Press(finger); // it stands still, with another card in the middle
    dial->Select(dial->Get(Place(9)));
    stage.Release();
    stage.Run(1);
    EXPECT_FALSE(dial->IsOpen());
    EXPECT_EQ(Chosen(), "place9");
}

TEST_F(Dials, KeepWhatTheirHandleSaysWhenTheyAreClosedWhileTheyGlide)
{
    OpenAndThrow();
    const std::string said = Chosen();
    dial->Close();
    stage.Run(0.8); // it has just slowed down, beside the screen
    EXPECT_EQ(Chosen(), said);
    Open();
    EXPECT_EQ(InTheMiddle(), said);
}

TEST_F(Dials, TurnToTheNextCardWithEachNotchHoweverHighItIs)
{
    dial->scrollLayout->Spacing = 8;
    for (float height : {72, 105, 190}) // hats with a single number are the lowest
    {
        for (Card* card : dial->Cards()) card->Object->SetSize({60, height});
        stage.Run(0.1);
        Open();
        for (auto [notch, card] : {std::pair{-1, "place2"}, {-1, "place3"}, {1, "place2"}, {1, "place1"}, {1, "place1"}})
        {
            stage.pointers.PostWheel(Camera::Main()->WorldToScreen(Middle + Vec2{80, 0}), float(notch));
            stage.Run(0.5);
            EXPECT_EQ(InTheMiddle(), card) << height;
            EXPECT_EQ(Chosen(), card) << height;
            EXPECT_EQ(dial->baseHandleView->Model(), dial->CurrentModel()) << "people are sent where the handle says";
        }
        dial->Close();
        stage.Run(1);
    }
}

TEST_F(Dials, MarkWhatIsNewOnTheHandleAndThenOnTheCards)
{
    auto count = [&](const Node& node) { return node.AllBelow<Tag>().size(); };
    auto onHandle = [&] { return count(*dial->baseHandleView->Object); };
    auto onCards = [&] { return count(*dial->containerTransform); };
    dial->ClearTags();
    Place(3)->IsNew = Place(5)->IsNew = true;
    dial->Refresh();
    stage.Run(0.1);
    EXPECT_EQ(onHandle(), 1);
    EXPECT_EQ(onCards(), 0);
    Open();
    EXPECT_EQ(onHandle(), 0);
    EXPECT_EQ(onCards(), 2);
    stage.Press(Middle + Vec2{80, 0});
    stage.Move(Middle + Vec2{80, 130}, 0.5);
    stage.Release();
    EXPECT_EQ(Chosen(), "place3");
    EXPECT_EQ(onCards(), 1) << "the player has seen it";
    dial->Close();
    stage.Run(1);
    EXPECT_EQ(onHandle() + onCards(), 0);
    EXPECT_FALSE(Place(5)->IsNew);
}

TEST_F(Dials, DrawOnlyThoseCardsAgainOnWhichTimePasses)
{
    Data::Assignment* work = New<Data::Assignment>();
    Place(2)->Assignment = work;
    Card *busy = dial->Get(Place(2)), *idle = dial->Get(Place(3));
    busy->drawn = idle->drawn = 0;
    stage.Run(1);
    EXPECT_EQ(busy->drawn, 4); // one every 13 frames
    EXPECT_EQ(idle->drawn, 0);
}

TEST_F(Dials, OpenAndCloseWhenTheirTurnComes)
{
    dial->Run(dial->OpenDelay(0.5f));
    stage.Run(0.4);
    EXPECT_FALSE(dial->IsOpen());
    stage.Run(1);
    EXPECT_TRUE(dial->IsOpen());
    dial->Run(dial->CloseDelay(0.5f));
    stage.Run(0.4);
    EXPECT_TRUE(dial->IsOpen());
    stage.Run(1);
    EXPECT_FALSE(dial->IsOpen());
}

TEST_F(Dials, MoveTheirHandleAloneWhenAsked)
{
    dial->HideHandle();
    stage.Run(1);
    EXPECT_EQ(Handle(), 100);
    dial->ShowHandle();
    stage.Run(1);
    EXPECT_EQ(Handle(), 0);
    Open();
    EXPECT_TRUE(dial->IsOpen()) << "it never knew";
}

TEST_F(Dials, MayWaitBeforeTheirStripMoves)
{
    auto strip = [&] { return dial->canvas->View->Object->Position().X; };
    dial->delayDialShow = dial->delayDialHide = 0.5f;
    dial->Open();
    stage.Run(0.4);
    EXPECT_EQ(strip(), 0);
    stage.Run(1);
    EXPECT_EQ(strip(), -80);
    dial->Close();
    stage.Run(0.4);
    EXPECT_EQ(strip(), -80);
    stage.Run(1);
    EXPECT_EQ(strip(), 0);
}

}
