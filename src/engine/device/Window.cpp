#include "engine/device/Window.h"

#include "engine/core/Log.h"
#include "engine/core/Stage.h"
#include "engine/device/App.h"
#include "engine/device/Preferences.h"
#include "engine/draw/Screen.h"
#include "engine/draw/driver/Drawing.h"
#include "engine/draw/driver/GlDrawer.h"
#include "engine/draw/pictures/Assets.h"
#include "engine/input/TextField.h"

#include <SDL.h>
#include <SDL_image.h>
#include <algorithm>
#include <chrono>
#include <dlfcn.h>
#include <fmt/format.h>
#include <link.h>
#include <stdexcept>
#include <thread>
#include <utility>

namespace Engine
{

static constexpr Vec2 Smallest{280, 480};

using Clock = std::chrono::steady_clock;
using Seconds = std::chrono::duration<double>;

// The leak checker blames us for the graphics driver's own memory once that has been unloaded, so it stays.
static void KeepDriver()
{
#if __has_feature(address_sanitizer)
    auto keep = [](dl_phdr_info* module, size_t, void*)
    {
        if (*module->dlpi_name) dlopen(module->dlpi_name, RTLD_LAZY | RTLD_NOLOAD | RTLD_NODELETE);
        return 0;
    };
    dl_iterate_phdr(keep, nullptr);
#endif
}

struct Window::System
{
    SDL_Window* Window = nullptr;
    SDL_GLContext Context = nullptr;
    Vec2 FirstSize;
    bool GrowsLater = false; // maximised, but Wayland shows only a window that is there already in its full size

    ~System()
    {
        KeepDriver();
        if (Context) SDL_GL_DeleteContext(Context);
        if (Window) SDL_DestroyWindow(Window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }
};

// In the middle between the desktop's own bars; smaller, in proportion, where there is no room for the window and its frame.
static SDL_Rect PlaceFor(Vec2 size)
{
    constexpr int Frame = 40;
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(0, &room) < 0) room = {0, 0, int(size.X), int(size.Y) + Frame};
    room.h -= Frame;
    float share = std::min({1.0f, float(room.w) / size.X, float(room.h) / size.Y});
    int width = int(size.X * share / 2) * 2, height = int(size.Y * share / 2) * 2; // a point of the game mostly covers two pixels
    return {room.x + (room.w - width) / 2, room.y + (room.h - height) / 2, width, height};
}

// X11 counts the monitor's own pixels, however small they are, also where a desktop shows everything twice as large.
static float PixelsOfAPoint()
{
    constexpr float Fine = 144; // pixels of an inch: half as many again as usual
    float down = 0;
    bool isFine = std::string_view(SDL_GetCurrentVideoDriver()) == "x11" && !SDL_GetDisplayDPI(0, nullptr, nullptr, &down) && down > Fine;
    return isFine ? 2 : 1;
}

// Preferences.
static constexpr const char *Width = "window_width", *Height = "window_height", *IsMaximized = "window_maximized";

Window::Window(const std::string& title, Vec2 size) : system(std::make_unique<System>())
{
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"); // App has its own
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"); // fingers are told as fingers
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");            // people work for hours, and nobody looks at them all the time
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0"); // the desktop keeps its effects
    SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");                // the other way to a context ends the program where there is no driver
    auto refuse = [](const char* what) { throw std::runtime_error(fmt::format("{}\n{}", what, SDL_GetError())); };
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) < 0) refuse("There is no display.");
    SDL_DisplayMode screen{};
    if (!SDL_GetDesktopDisplayMode(0, &screen) && SDL_PIXELLAYOUT(screen.format) != SDL_PACKEDLAYOUT_8888)
    {
        SDL_QuitSubSystem(SDL_INIT_VIDEO); // with EGL it would draw 24 bits, which nobody recognises on a screen that has 16 or 30
        SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "0");
        if (SDL_InitSubSystem(SDL_INIT_VIDEO) < 0) refuse("There is no display.");
    }
    constexpr const char* NoDriver = "The game needs a graphics driver with OpenGL ES 3, and there is none.";
    Vec2 kept{float(Preferences::GetInt(Width)), float(Preferences::GetInt(Height))};
    SDL_Rect place = PlaceFor(kept.X >= Smallest.X && kept.Y >= Smallest.Y ? kept : size * PixelsOfAPoint());
    system->FirstSize = {float(place.w), float(place.h)};
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8); // masks need it
    uint32_t kind = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    const bool isMaximized = Preferences::GetInt(IsMaximized), isWayland = std::string_view(SDL_GetCurrentVideoDriver()) == "wayland";
    system->GrowsLater = isMaximized && isWayland;
    if (isMaximized && !isWayland) kind |= SDL_WINDOW_MAXIMIZED;
    system->Window = SDL_CreateWindow(title.c_str(), place.x, place.y, place.w, place.h, kind);
    if (!system->Window) refuse(NoDriver);
    if (!SDL_getenv("SDL_VIDEODRIVER") && std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen")
        Log::Warn("there is no display: the game runs unseen");
    system->Context = SDL_GL_CreateContext(system->Window);
    if (!system->Context) refuse(NoDriver);
    SDL_SetWindowMinimumSize(system->Window, int(Smallest.X), int(Smallest.Y));
    if (SDL_Surface* icon = IMG_Load(Assets::Path("pictures/icon_128.png").c_str()))
    {
        SDL_SetWindowIcon(system->Window, icon);
        SDL_FreeSurface(icon);
    }
    SDL_StopTextInput();

    // The screen's own pace where that is 60 frames a second; Run keeps it on all others.
    SDL_DisplayMode mode{};
    SDL_GetWindowDisplayMode(system->Window, &mode);
    SDL_GL_SetSwapInterval(mode.refresh_rate >= 58 && mode.refresh_rate <= 61 ? 1 : 0);
    ReadSize();
}

Window::~Window() = default;

// When somebody logs out, the display goes first, and Xlib ends the program from within a frame. It tells us before, while everything
// still lives: at exit, half of it has gone. SDL has opened Xlib, where there is one.
static void EndWhenDisplayGoes()
{
    using Handler = int (*)(void* display);
    Handler end = [](void*)
    {
        Log::Info("the display has gone");
        App::End();
        return 0;
    };
    if (void* xlib = dlopen("libX11.so.6", RTLD_LAZY | RTLD_NOLOAD))
        reinterpret_cast<Handler (*)(Handler)>(dlsym(xlib, "XSetIOErrorHandler"))(end);
}

void Window::Run(Stage& stage)
{
    EndWhenDisplayGoes();
    auto driver = std::make_unique<GlDrawer>();
    App::Graphics = driver->Device();
    Drawing::Current().Use(std::move(driver));
    auto last = Clock::now(), due = last;
    while (!App::IsQuitting())
    {
        Read(stage);
        if (isPaused)
        {
            App::StepWhilePaused();
            SDL_WaitEventTimeout(nullptr, 500);
            last = Clock::now();
            continue;
        }
        auto now = Clock::now();
        stage.Step(Seconds(now - last).count());
        last = now;
        if (Drawing::Current().HasChanged()) SDL_GL_SwapWindow(system->Window);
        if (std::exchange(system->GrowsLater, false)) SDL_MaximizeWindow(system->Window);
        if (Time::Frame() == 1) Log::Info("the first picture is on the screen");

        // Where the screen keeps the pace, frames come a little early or late: only a frame that is far too early waits.
        const auto frame = std::chrono::duration_cast<Clock::duration>(Seconds(1.0 / App::FrameRate));
        due += frame;
        if (due - Clock::now() > frame / 10)
            std::this_thread::sleep_until(due);
        else
            due = Clock::now();
    }
    App::End();
    KeepSize();
    Drawing::Current().Use(nullptr); // while its context still lives
}

void Window::Pause(Stage& stage, bool paused)
{
    if (paused == isPaused) return;
    isPaused = paused;
    stage.Pause(paused);
    if (!paused && SDL_GetMouseState(nullptr, nullptr) & SDL_BUTTON_LMASK) button = Button::Held;
    Drawing::Current().ShowAnew();
}

// ---- What the system reports ----

void Window::ReadSize()
{
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(system->Window, &width, &height);
    Screen::SetWindow({float(width), float(height)});
}

// For the next start. A size that the player never changed isn't kept: another display may have more room.
void Window::KeepSize()
{
    int width = 0, height = 0;
    SDL_GetWindowSize(system->Window, &width, &height);
    uint32_t state = SDL_GetWindowFlags(system->Window);
    if (state & SDL_WINDOW_FULLSCREEN) return;
    bool isMaximized = state & SDL_WINDOW_MAXIMIZED;
    Preferences::Reload(); // this may be a second start, which only said that the game runs already: what it read is old
    Preferences::Set(IsMaximized, int(isMaximized));
    if (!isMaximized && Vec2{float(width), float(height)} != system->FirstSize)
    {
        Preferences::Set(Width, width);
        Preferences::Set(Height, height);
    }
    Preferences::Save();
}

Vec2 Window::ToPixels(float x, float y) const
{
    int width = 1, height = 1;
    SDL_GetWindowSize(system->Window, &width, &height);
    Vec2 window = Screen::WindowSize();
    return Vec2{x / float(width) * window.X, (1 - y / float(height)) * window.Y} - Screen::Corner();
}

// A small number for each finger: the first free one, from 1, because 0 is the mouse.
int Window::FingerOf(int64_t id, bool isNew)
{
    auto place = std::ranges::find(fingers, id);
    if (place == fingers.end() && isNew)
    {
        place = std::ranges::find(fingers, -1);
        if (place == fingers.end()) place = fingers.insert(place, -1);
        *place = id;
    }
    return place == fingers.end() ? -1 : int(place - fingers.begin()) + 1;
}

static std::optional<Key> KeyOf(int code)
{
    switch (code)
    {
    case SDLK_ESCAPE: return Key::Escape;
    case SDLK_AC_BACK: return Key::Back;
    case SDLK_RETURN:
    case SDLK_KP_ENTER: return Key::Enter;
    case SDLK_BACKSPACE: return Key::Erase;
    case SDLK_DELETE: return Key::Delete;
    case SDLK_LEFT: return Key::Left;
    case SDLK_RIGHT: return Key::Right;
    case SDLK_UP: return Key::Up;
    case SDLK_DOWN: return Key::Down;
    case SDLK_HOME: return Key::Home;
    case SDLK_END: return Key::End;
    case SDLK_F1: return Key::Tools;
    default: return {};
    }
}

// Held keys come again and again, which is meant for texts: going back once more would close the next window, and then the game.
static bool Repeats(Key key)
{
    return key != Key::Back && key != Key::Escape && key != Key::Enter && key != Key::Tools;
}

// Nobody tells SDL when the button is let go while the window is away. It then takes it for pressed, and keeps the next press to
// itself: so the button itself is asked until SDL has heard of a release. What is pressed in other programs doesn't count, and SDL
// hasn't noticed either that the pointer is there.
void Window::ReadForgottenButton(Stage& stage)
{
    if (button == Button::Known) return;
    SDL_Rect place;
    SDL_GetWindowPosition(system->Window, &place.x, &place.y);
    SDL_GetWindowSize(system->Window, &place.w, &place.h);
    SDL_Point at;
    if (!(SDL_GetGlobalMouseState(&at.x, &at.y) & SDL_BUTTON_LMASK))
    {
        SDL_PumpEvents(); // else a release that is about to be told would count as a click
        if (SDL_GetMouseState(nullptr, nullptr) & SDL_BUTTON_LMASK) button = Button::LetGo;
    }
    else if (button == Button::LetGo && SDL_PointInRect(&at, &place) && SDL_GetKeyboardFocus() == system->Window)
    {
        stage.pointers.Post(Pointers::Kind::Press, ToPixels(float(at.x - place.x), float(at.y - place.y)));
        button = Button::Known;
    }
}

// F11, or Alt and Enter.
static bool TurnsFullScreen(const SDL_KeyboardEvent& event)
{
    return !event.repeat && (event.keysym.sym == SDLK_F11 || (event.keysym.sym == SDLK_RETURN && event.keysym.mod & KMOD_ALT));
}

void Window::TurnFullScreen()
{
    bool isFull = SDL_GetWindowFlags(system->Window) & SDL_WINDOW_FULLSCREEN;
    SDL_SetWindowFullscreen(system->Window, isFull ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
}

void Window::Read(Stage& stage)
{
    using Kind = Pointers::Kind;
    Pointers& pointers = stage.pointers;
    if (bool isTyping = TextField::Typing(); isTyping != bool(SDL_IsTextInputActive()))
        isTyping ? SDL_StartTextInput() : SDL_StopTextInput();

    ReadForgottenButton(stage);

    SDL_Event event;
    ptrdiff_t lifted = 0; // fingers, just now and one after the other
    while (SDL_PollEvent(&event)) switch (event.type)
        {
        case SDL_QUIT:
        case SDL_APP_TERMINATING: App::Quit(); break;
        case SDL_APP_WILLENTERBACKGROUND: Pause(stage, true); break;
        case SDL_APP_DIDENTERFOREGROUND: Pause(stage, false); break;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) ReadSize();
            if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED || event.window.event == SDL_WINDOWEVENT_EXPOSED)
                Drawing::Current().ShowAnew();
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED || event.window.event == SDL_WINDOWEVENT_HIDDEN) Pause(stage, true);
            if (event.window.event == SDL_WINDOWEVENT_RESTORED || event.window.event == SDL_WINDOWEVENT_SHOWN) Pause(stage, false);
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST)
            {
                SDL_Point at; // nobody tells when the button is let go over another window
                if (SDL_GetMouseState(&at.x, &at.y) & SDL_BUTTON_LMASK) button = Button::Held;
                pointers.Post(Kind::Lost, ToPixels(float(at.x), float(at.y)));
            }
            break;
        case SDL_KEYDOWN:
            if (TurnsFullScreen(event.key))
                TurnFullScreen();
            else if (auto key = KeyOf(event.key.keysym.sym); key && (!event.key.repeat || Repeats(*key)))
                Keys::Press(*key);
            break;
        case SDL_TEXTINPUT: Keys::Type(event.text.text); break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
        {
            // X11 won't tell when a finger is lifted that is down now. It would be the only one that counts, for ever.
            if (event.type == SDL_MOUSEBUTTONDOWN)
                for (const Touch& touch : pointers.All())
                    if (touch.Id > 0) pointers.Post(Kind::Lost, touch.Position, touch.Id);
            if (event.button.button != SDL_BUTTON_LEFT) break; // nothing in a game that is played with a finger wants the others
            Vec2 at = ToPixels(float(event.button.x), float(event.button.y));
            bool isRelease = event.type == SDL_MOUSEBUTTONUP;
            Input::ByMouse = true;
            if (isRelease && std::exchange(button, Button::Known) == Button::LetGo) pointers.Post(Kind::Press, at); // a quick click
            pointers.Post(isRelease ? Kind::Release : Kind::Press, at);
            break;
        }
        case SDL_MOUSEMOTION: pointers.Post(Kind::Move, ToPixels(float(event.motion.x), float(event.motion.y))); break;
        case SDL_MOUSEWHEEL:
            pointers.PostWheel(ToPixels(float(event.wheel.mouseX), float(event.wheel.mouseY)), event.wheel.preciseY);
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
        {
            int finger = FingerOf(event.tfinger.fingerId, event.type == SDL_FINGERDOWN);
            if (finger < 0) break;
            Input::ByMouse = false;
            Vec2 window = Screen::WindowSize(), at = Vec2{event.tfinger.x * window.X, (1 - event.tfinger.y) * window.Y} - Screen::Corner();
            Kind kind = event.type == SDL_FINGERDOWN ? Kind::Press : event.type == SDL_FINGERUP ? Kind::Release : Kind::Move;
            if (kind == Kind::Release) fingers[size_t(finger) - 1] = -1;
            // For a gesture of its own the desktop takes all fingers at once. X11 tells that as if they were lifted, the first one last.
            // Where there are only two, one may be the palm of a hand that drops what it drags.
            lifted = kind == Kind::Release ? lifted + 1 : 0;
            const ptrdiff_t stillDown = std::ssize(fingers) - std::ranges::count(fingers, -1);
            const bool isTaken = lifted > 1 && (lifted + stillDown > 2 || !pointers.IsDragging(finger));
            pointers.Post(isTaken ? Kind::Lost : kind, at, finger);
            break;
        }
        default: break;
        }
}

}
