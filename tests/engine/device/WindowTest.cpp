#include "engine/device/Window.h"
#include "engine/core/Stage.h"
#include "engine/device/App.h"
#include "engine/device/Worker.h"
#include "engine/draw/Graphic.h"
#include "engine/input/Handlers.h"

#include <SDL.h>
#include <dlfcn.h>
#include <gtest/gtest.h>

using namespace Engine;

// Instead of SDL's own: what the display has.
static uint32_t colours = SDL_PIXELFORMAT_RGB888;
int SDL_GetDesktopDisplayMode(int, SDL_DisplayMode* mode)
{
    *mode = {colours, 1280, 800, 60, nullptr};
    return 0;
}

namespace
{

// Fills the window, and writes down what it hears.
struct Card : Graphic, DragHandler, ClickHandler
{
    std::string Heard;
    void OnBeginDrag(PointerEvent&) override { Heard += "begin "; }
    void OnEndDrag(PointerEvent&) override { Heard += "end "; }
    void OnPointerLost(PointerEvent&) override { Heard += "lost "; }
    void OnPointerClick(PointerEvent&) override { Heard += "click "; }
};

class WindowTest : public testing::Test
{
protected:
    WindowTest()
    {
        stage.Add("card", [this](Node& node) { card = &node.Add<Card>(); });
        Input::MultiTouch = false;
    }
    ~WindowTest() override { Input::MultiTouch = true; }

    // As SDL would tell it, a frame for each.
    void Tell(SDL_Event event)
    {
        SDL_PushEvent(&event);
        window.Read(stage);
        stage.Step();
    }
    void Mouse(uint32_t type, int x = 100)
    {
        SDL_Event event{.type = type};
        if (type == SDL_MOUSEMOTION)
            event.motion.x = x;
        else
            event.button.button = SDL_BUTTON_LEFT, event.button.x = x;
        Tell(event);
    }
    void Finger(uint32_t type, int64_t id, float x = 0)
    {
        SDL_Event event{.type = type};
        event.tfinger.fingerId = id;
        event.tfinger.x = x;
        Tell(event);
    }
    void LiftAtOnce(std::initializer_list<int64_t> ids)
    {
        for (int64_t id : ids)
        {
            SDL_Event event{.type = SDL_FINGERUP};
            event.tfinger.fingerId = id;
            SDL_PushEvent(&event);
        }
        window.Read(stage);
        stage.Step();
    }

    Stage stage;
    Window window{"test", {280, 480}};
    Card* card = nullptr;
};

}

TEST_F(WindowTest, AGameWhoseDisplayGoesIsSavedBeforeXlibEndsTheProgram)
{
    using Handler = int (*)(void* display);
    auto listen = reinterpret_cast<Handler (*)(Handler)>(dlsym(dlopen("libX11.so.6", RTLD_LAZY), "XSetIOErrorHandler"));
    const Handler nobody = listen(nullptr);
    std::string heard;
    Trackable game;
    App::Quitting.Add(&game, [&] { heard += "save "; });
    auto lose = [&]
    {
        if (Handler told = listen(nullptr); told != nobody) told(nullptr);
        heard += "end ";
        App::Quit();
    };
    Worker::Later(lose);
    window.Run(stage);
    EXPECT_EQ(heard, "save end ");
}

TEST_F(WindowTest, WhatTheMouseHoldsGoesHomeWhenAnotherWindowComes)
{
    Mouse(SDL_MOUSEBUTTONDOWN);
    Mouse(SDL_MOUSEMOTION, 150);
    SDL_Event focus{.type = SDL_WINDOWEVENT};
    focus.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
    Tell(focus);
    Mouse(SDL_MOUSEMOTION, 200);
    EXPECT_EQ(card->Heard, "begin lost ");
}

TEST_F(WindowTest, AFingerThatIsNeverLiftedDoesntKeepOthersFromTapping)
{
    Finger(SDL_FINGERDOWN, 7);
    Mouse(SDL_MOUSEBUTTONDOWN);
    Mouse(SDL_MOUSEBUTTONUP);
    stage.Run(1);
    Finger(SDL_FINGERDOWN, 8);
    Finger(SDL_FINGERUP, 8);
    EXPECT_EQ(card->Heard, "lost click click ");
}

TEST_F(WindowTest, AGestureOfTheDesktopTapsNothing)
{
    for (int64_t id : {1, 2, 3}) Finger(SDL_FINGERDOWN, id);
    LiftAtOnce({3, 2, 1});
    EXPECT_EQ(card->Heard, "lost ");
    for (int64_t id : {1, 2}) Finger(SDL_FINGERDOWN, id); // the third one is beside the window
    LiftAtOnce({2, 1});
    EXPECT_EQ(card->Heard, "lost lost ");
}

TEST_F(WindowTest, WhoLiftsTheirHandDropsWhatTheyDrag)
{
    Finger(SDL_FINGERDOWN, 1);
    Finger(SDL_FINGERMOTION, 1, 0.5f);
    Finger(SDL_FINGERDOWN, 2); // the palm
    LiftAtOnce({2, 1});
    EXPECT_EQ(card->Heard, "begin end click ");
}

TEST(WindowColours, AreDrawnAsTheScreenHasThem)
{
    const std::pair<uint32_t, const char*> cases[] = {
        {SDL_PIXELFORMAT_RGB888, "1"}, {SDL_PIXELFORMAT_ARGB8888, "1"}, {SDL_PIXELFORMAT_RGB565, "0"}, {SDL_PIXELFORMAT_UNKNOWN, "0"}};
    for (auto [format, egl] : cases)
    {
        colours = format;
        Window window("test", {280, 480});
        EXPECT_STREQ(SDL_GetHint(SDL_HINT_VIDEO_X11_FORCE_EGL), egl);
    }
    colours = SDL_PIXELFORMAT_RGB888;
}
