#include "engine/core/Stage.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Graphic.h"
#include "engine/input/Button.h"
#include "engine/input/Onlooker.h"
#include "engine/input/ScrollView.h"

#include <gtest/gtest.h>

namespace Engine
{

// Writes down what it hears.
class Listener : public Component, public PressHandler, public ClickHandler, public DragHandler
{
public:
    std::string Heard;
    std::function<void()> AtRelease;

    void OnPointerDown(PointerEvent&) override { Heard += "down "; }
    void OnPointerUp(PointerEvent&) override
    {
        Heard += "up ";
        if (AtRelease) AtRelease();
    }
    void OnPointerLost(PointerEvent&) override { Heard += "lost "; }
    void OnPointerClick(PointerEvent&) override { Heard += "click "; }
    void OnBeginDrag(PointerEvent&) override { Heard += "begin "; }
    void OnDrag(PointerEvent&) override { Heard += "drag "; }
    void OnEndDrag(PointerEvent&) override { Heard += "end "; }
};

class PointersTest : public testing::Test
{
protected:
    PointersTest()
    {
        stage.Add("screen",
                  [this](Node& screen)
                  {
                      card = &AddBox(screen, "card", {0, 100});
                      listener = &card->Add<Listener>();
                      AddBox(screen, "other", {0, -100}).Add<Button>();
                  });
    }

    static Node& AddBox(Node& parent, const char* name, Vec2 place, Vec2 size = {50, 50})
    {
        Node& box = parent.AddChild(name);
        box.SetPosition(place);
        box.SetSize(size);
        box.Add<Graphic>();
        return box;
    }

    Stage stage;
    Node* card = nullptr;
    Listener* listener = nullptr;
};

TEST_F(PointersTest, WhoGotThePressGetsAllTheRest)
{
    stage.Press({0, 100});
    stage.Move({3, 100});
    EXPECT_EQ(listener->Heard, "down ") << "a finger is never quite still";
    stage.Move({0, -100});
    stage.Release();
    EXPECT_EQ(listener->Heard, "down begin drag up end ") << "released over another node: no click";

    listener->Heard.clear();
    stage.Press({0, 100});
    stage.Move({20, 100});
    stage.Release();
    EXPECT_EQ(listener->Heard, "down begin drag up end click ") << "dragged and clicked";
}

TEST_F(PointersTest, AHiddenNodeLosesItsPressAtOnceAndOnlyOnce)
{
    stage.Press({0, 100});
    stage.Move({20, 100});
    listener->Heard.clear();
    card->SetActive(false);
    EXPECT_EQ(listener->Heard, "lost ");
    card->SetActive(true);
    stage.Release();
    EXPECT_EQ(listener->Heard, "lost ");

    listener->AtRelease = [this] { card->SetActive(false); };
    listener->Heard.clear();
    stage.Press({0, 100});
    stage.Release();
    EXPECT_EQ(listener->Heard, "down up ") << "whom the release itself hides hears nothing more";
}

TEST_F(PointersTest, ADestroyedNodeAndATakenFingerAreLostToo)
{
    stage.Press({0, 100});
    stage.pointers.Post(Pointers::Kind::Lost, {});
    stage.Step();
    EXPECT_EQ(listener->Heard, "down lost ");

    stage.Press({0, 100});
    card->Destroy();
    stage.Step();
    stage.Release();
}

TEST_F(PointersTest, AFastTapIsSeenForAFrame)
{
    Vec2 at = Onlooker().Reach(*card);
    stage.pointers.Post(Pointers::Kind::Press, at);
    stage.pointers.Post(Pointers::Kind::Release, at);
    stage.Step();
    ASSERT_EQ(Touches().size(), 1u);
    EXPECT_EQ(Touches()[0].Phase, TouchPhase::Began);
    stage.Step();
    EXPECT_EQ(Touches()[0].Phase, TouchPhase::Ended);
    EXPECT_EQ(listener->Heard, "down up click ");
    stage.Step();
    EXPECT_TRUE(Touches().empty());
}

TEST_F(PointersTest, ASecondQuickTapDoesntClickWhatTheFirstHasOpened)
{
    Node& window = AddBox(*card->Parent(), "window", {0, 100});
    Listener& buy = window.Add<Listener>();
    window.SetActive(false);
    auto tap = [this](Vec2 at, double pause)
    {
        stage.Press(at);
        stage.Release();
        stage.Run(pause);
    };
    tap({0, 100}, 0.1);
    tap({3, 100}, 1);
    EXPECT_EQ(listener->Heard, "down up click down up click ") << "the same thing, twice";

    listener->AtRelease = [&] { window.SetActive(true); };
    tap({0, 100}, 0.2);
    tap({3, 97}, 0.2);
    EXPECT_EQ(buy.Heard, "down up ") << "nobody has seen it yet";
    tap({0, 100}, 0);
    EXPECT_EQ(buy.Heard, "down up down up click ") << "only for a moment, however often they tap";

    window.SetActive(false);
    buy.Heard = "";
    stage.Run(1);
    tap({0, 100}, 0);
    stage.Step(0.6); // a slow machine opens the window
    tap({0, 100}, 0);
    EXPECT_EQ(buy.Heard, "down up ");
}

TEST_F(PointersTest, ASecondQuickTapDoesntPressAKeyThatTheFirstHasOpened)
{
    struct Key : Component, PressHandler
    {
        int Pressed = 0;
        bool Goes = false;
        void OnPointerDown(PointerEvent&) override
        {
            ++Pressed;
            if (Goes) Object->SetActive(false);
        }
    };
    Node& window = AddBox(*card->Parent(), "window", {0, 100});
    Key& key = window.Add<Key>();
    window.SetActive(false);
    listener->AtRelease = [&] { window.SetActive(true); };
    auto tapThrice = [&](std::string_view after)
    {
        std::string pressed;
        for (int taps = 0; taps < 3; ++taps)
        {
            stage.Press({0, 100});
            stage.Release();
            pressed += std::to_string(key.Pressed);
            stage.Run(0.2);
        }
        EXPECT_EQ(pressed, after);
    };
    tapThrice("001");

    stage.Run(1);
    key.Goes = true;
    listener->AtRelease = {};
    listener->Heard.clear();
    tapThrice("222");
    EXPECT_EQ(listener->Heard, "down up down up click ") << "what lies behind a key that went when it was pressed";
}

TEST_F(PointersTest, TheSecondFingerCountsOnlyWhenAllowed)
{
    for (bool allowed : {true, false})
    {
        Input::MultiTouch = allowed;
        listener->Heard.clear();
        stage.pointers.Post(Pointers::Kind::Press, {0, 0}, 1);
        stage.pointers.Post(Pointers::Kind::Press, Onlooker().Reach(*card), 2);
        stage.Step();
        EXPECT_EQ(Touches().size(), allowed ? 2u : 1u);
        EXPECT_EQ(listener->Heard, allowed ? "down " : "");
        stage.pointers.Post(Pointers::Kind::Release, {0, 0}, 1);
        stage.pointers.Post(Pointers::Kind::Release, {0, 0}, 2);
        stage.Step();
        stage.Step();
    }
    Input::MultiTouch = true;
}

TEST_F(PointersTest, TheWheelPlaysTwoFingersThatPart)
{
    auto distance = [] { return (Touches()[1].Position - Touches()[0].Position).Length(); };
    stage.pointers.PostWheel({140, 240}, 1);
    stage.Step();
    ASSERT_EQ(Touches().size(), 2u);
    float first = distance(), last = first;
    while (Touches()[0].Phase != TouchPhase::Ended)
    {
        stage.Step();
        ASSERT_EQ(Touches().size(), 2u);
        EXPECT_GE(distance(), last);
        last = distance();
    }
    EXPECT_NEAR(last / first, 1.2f, 0.02f);
    stage.Step();
    EXPECT_TRUE(Touches().empty());
    EXPECT_EQ(listener->Heard, "") << "nobody is pressed by it";
}

TEST_F(PointersTest, AWheelThatIsTurnedOnAndOnComesToRest)
{
    for (int notches = 0; notches < 100; ++notches)
    {
        stage.pointers.PostWheel({140, 240}, 1);
        stage.Run(0.1);
    }
    stage.Run(1);
    EXPECT_TRUE(Touches().empty());
}

TEST_F(PointersTest, ATapSaysWhatIsInItsWay)
{
    int taps = 0;
    auto* button = stage.Find("other")->Get<Button>();
    button->Clicked.Add(listener, [&] { ++taps; });
    stage.Tap(*button->Object);
    EXPECT_EQ(taps, 1);
    button->Interactable = false;
    stage.Tap(*button->Object);
    EXPECT_EQ(taps, 1);
    AddBox(*stage.Roots()[0], "lid", {0, 0}, {280, 480});
    try
    {
        stage.Tap(*button->Object);
        FAIL();
    }
    catch (const std::exception& error)
    {
        EXPECT_STREQ(error.what(), "other is covered by lid");
    }
}

class ScrollTest : public testing::Test
{
protected:
    ScrollTest()
    {
        stage.Add("list",
                  [this](Node& list)
                  {
                      list.SetSize({200, 100});
                      list.Add<Graphic>();
                      Node& content = list.AddChild("content");
                      content.SetAnchors({0, 1}, {1, 1});
                      content.SetPivot({0.5f, 1});
                      content.SetSizeDelta({0, 400});
                      view = &list.Add<ScrollView>();
                      view->Content = &content;
                      Node& row = content.AddChild("row");
                      row.SetAnchors({0, 1}, {1, 1});
                      row.SetPivot({0.5f, 1});
                      row.SetSizeDelta({0, 50});
                      row.Add<Graphic>();
                      button = &row.Add<Button>();
                  });
        view->Moved.Add(view, [this](Vec2 place) { told.push_back(place.Y); });
        button->Clicked.Add(view, [this] { ++clicks; });
    }

    float Place() const { return view->Content->Position().Y; }

    Stage stage;
    ScrollView* view = nullptr;
    Button* button = nullptr;
    std::vector<float> told;
    int clicks = 0;
};

TEST_F(ScrollTest, AFlickGlidesAndStopsWithinTheContent)
{
    stage.Press({0, 30});
    stage.Move({0, 80}, 0.1);
    EXPECT_NEAR(Place(), 50, 9) << "the content stays under the finger, but for the way that began the drag";
    stage.Release();
    EXPECT_EQ(clicks, 0) << "a button in a list doesn't fire when the list is dragged";
    float released = Place();
    stage.Run(5);
    EXPECT_GT(Place(), released + 30);
    EXPECT_LE(Place(), 300);
    EXPECT_EQ(view->Velocity.Y, 0);
    EXPECT_FALSE(told.empty());

    told.clear();
    stage.Run(1);
    EXPECT_TRUE(told.empty()) << "nothing moves at rest";
}

TEST_F(ScrollTest, ATapThatStopsAGlideIsNoClick)
{
    view->Velocity = {0, 200};
    for (int counted : {0, 1})
    {
        stage.Run(0.05);
        stage.Press({0, 20});
        stage.Run(0.1);
        stage.Release();
        EXPECT_EQ(clicks, counted);
    }
}

TEST_F(ScrollTest, ElasticContentGivesWayAndComesBack)
{
    stage.Press({0, 30});
    stage.Move({0, -170}, 0.2);
    EXPECT_LT(Place(), -20);
    EXPECT_GT(Place(), -100);
    stage.Release();
    stage.Run(2);
    EXPECT_NEAR(Place(), 0, 0.01f);

    view->Movement = ScrollMovement::Clamped;
    stage.Press({0, 30});
    stage.Move({0, -170}, 0.2);
    EXPECT_NEAR(Place(), 0, 0.01f);
    stage.Release();
}

TEST_F(ScrollTest, ContentThatATweenBringsHomeIsNotPulledBesides)
{
    view->Content->SetPosition({0, -60});
    Tweens::MoveY(view->Content, 0, 1).SetEase(Ease::Linear);
    stage.Run(0.5);
    EXPECT_NEAR(Place(), -30, 1.5f);
    stage.Run(0.6);
    EXPECT_EQ(Place(), 0);
}

TEST_F(ScrollTest, TellsOfEveryMove)
{
    EXPECT_EQ(view->Normalized(), (Vec2{0, 1}));
    view->Content->SetPosition({0, 150});
    stage.Step();
    EXPECT_EQ(told, std::vector{0.5f});
    view->SetNormalized({0, 0});
    EXPECT_NEAR(Place(), 300, 0.01f);
    view->Velocity = {0, -600};
    stage.Step();
    EXPECT_LT(Place(), 295);

    view->Content->SetSizeDelta({0, 60});
    stage.Run(2);
    EXPECT_NEAR(Place(), 0, 0.01f) << "content that fits goes to its beginning";
    EXPECT_EQ(view->Normalized(), (Vec2{0, 1}));
}

}
