#include "scenes/templates/Dialogs.h"
#include "engine/core/Stage.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/messages/ToastView.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace ThornwakeIsland;

namespace
{

// Three windows, as a player meets them: an island behind, dialogs before it.
class Dialogs : public testing::Test
{
protected:
    Dialogs()
    {
        stage.Add("game",
                  [&](Node& root)
                  {
                      root.AddChild("camera").Add<Camera>();
                      canvas = &AddDialogs(root);
                      letter = &AddWindow<DialogView>(*canvas, "letter", 332, 240);
                      list = &AddWindow<DialogView>(*canvas, "list", 332, 200);
                  });
        GameNavigation::onBack.Add(&player, [&](Node* view) { closed = view ? view->Name : "the game"; });
    }

    bool IsOpen(const DialogView* window) { return window->IsVisible() && window->Object->IsShown(); }

    Stage stage;
    Trackable player;
    std::string closed;
    DialogCanvas* canvas = nullptr;
    DialogView *letter = nullptr, *list = nullptr;
};

}

TEST_F(Dialogs, TheBackKeyClosesTheNewestFirstAndThenTheGame)
{
    letter->Show();
    stage.Run(0.6);
    list->Show();
    letter->Show(); // again: it keeps its place in the stack
    stage.Run(0.6);
    EXPECT_EQ(GameNavigation::Count(), 2);

    GameNavigation::Back();
    stage.Run(0.6);
    EXPECT_EQ(closed, "list");
    EXPECT_FALSE(IsOpen(list));
    EXPECT_TRUE(IsOpen(letter));

    GameNavigation::Back();
    GameNavigation::Back();
    EXPECT_EQ(closed, "the game") << "a dialog that closes has left the stack already";
}

TEST_F(Dialogs, OneThatWasAskedToWaitStaysAStrip)
{
    letter->ShowDelayed(1);
    stage.Run(0.9);
    EXPECT_EQ(letter->Object->Size().Y, 62);
    stage.Run(0.7);
    EXPECT_EQ(letter->Object->Size().Y, 430);
}

TEST_F(Dialogs, TheBackKeyClosesASheetBeforeWhatOpensBelowIt)
{
    GameNavigation::AddSheet(&canvas->Object->AddChild("sheet"));
    letter->Show();
    GameNavigation::Back();
    EXPECT_EQ(closed, "sheet");
}

TEST_F(Dialogs, OneThatWasDestroyedDoesNotBlockTheBackKey)
{
    letter->Show();
    list->Show();
    list->Object->Destroy();
    stage.Step();
    GameNavigation::Back();
    EXPECT_EQ(closed, "letter");
}

TEST_F(Dialogs, HiddenWhileItOpensItStaysClosed)
{
    letter->useDialogCamera = true;
    letter->Show();
    stage.Run(0.2);
    letter->Hide();
    stage.Run(1.5);
    EXPECT_FALSE(IsOpen(letter));
    EXPECT_FALSE(canvas->dialogCamera->Enabled());
    EXPECT_FALSE(canvas->shade->Object->IsActive());
}

TEST_F(Dialogs, ATapBesideItClosesItOnceItIsOpen)
{
    const Vec2 beside{0, -230};
    letter->Show();
    stage.Run(0.2);
    stage.Press(beside), stage.Release();
    stage.Run(0.6);
    EXPECT_TRUE(IsOpen(letter)) << "it was still opening";
    stage.Press(beside), stage.Release();
    stage.Run(0.6);
    EXPECT_FALSE(IsOpen(letter));
}

TEST_F(Dialogs, TheShadeLiesBehindTheNewestOfThem)
{
    const Vec2 beside{0, -230};
    auto tap = [&](Vec2 place)
    {
        stage.Press(place), stage.Release();
        stage.Run(0.6);
    };
    letter->Show();
    stage.Run(0.6);
    list->Show();
    stage.Run(0.6);
    tap({110, 100}); // on the letter, which is wider
    EXPECT_FALSE(IsOpen(list));
    EXPECT_TRUE(IsOpen(letter)) << "one tap closes one";
    EXPECT_TRUE(canvas->shade->Object->IsActive()) << "nothing behind it can be touched";
    EXPECT_EQ(canvas->shade->Color.A, canvas->shadeOpacity);
    tap(beside);
    EXPECT_FALSE(IsOpen(letter));
    EXPECT_FALSE(canvas->shade->Object->IsActive());
}

TEST_F(Dialogs, TheDialogCameraTakesOverFromTheGames)
{
    Camera* game = Camera::Main();
    letter->useDialogCamera = letter->disableUICamera = true;
    letter->Show();
    stage.Run(0.6);
    EXPECT_FALSE(game->Enabled());
    stage.Tap(*letter->Object->Find("close"));
    stage.Run(0.6);
    EXPECT_TRUE(game->Enabled());
    EXPECT_FALSE(IsOpen(letter));
}

TEST_F(Dialogs, ToastsComeAndGoSideBySide)
{
    ToastView::AddToastMessage("The tide is out.", 1);
    ToastView::AddToastMessage("So is Maud.", 2);
    ToastView::AddToastMessage("");
    ToastView::AddToastMessageDelayed("Both are back.", 3, 1);
    stage.Run(1);
    EXPECT_TRUE(stage.Sees("The tide is out.") && stage.Sees("So is Maud."));
    stage.Run(1);
    EXPECT_FALSE(stage.Sees("The tide is out."));
    EXPECT_TRUE(stage.Sees("So is Maud."));
    stage.Run(1.5);
    EXPECT_TRUE(stage.Sees("Both are back."));
    stage.Run(2);
    EXPECT_FALSE(stage.Sees("toasts/ToastItem"));
}
