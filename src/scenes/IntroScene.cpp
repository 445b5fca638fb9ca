#include "scenes/IntroScene.h"

#include "engine/core/Scenes.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/draw/Mask.h"
#include "engine/draw/Screen.h"
#include "engine/draw/pictures/Sprites.h"
#include "scenes/templates/Pieces.h"
#include "shell/start/Intro.h"
#include "ui/device/PixelArtCamera.h"
#include "ui/motion/FrameAnimation.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

namespace
{

// Something that moves in a picture. Places are those of upper left corners, counted from that of the picture, downwards.
struct Motion
{
    Vec2 Place;
    std::vector<const char*> Frames;
    float Fps;
    float Rest = 0; // seconds after each round, without it
    bool IsLoopable = true;
    float Flight = 0; // so far it moves to the right
};

struct View
{
    const char* Picture;
    Vec2 From, To; // the upper left corner of the narrowest window, in the picture
    int Text;
    Motion Moves;
};

const View Views[] = {
    {"intro_1",
     {0, 60},
     {70, 100},
     46000,
     {.Place = {58, 200}, .Frames = {"intro_1_gull_1", "intro_1_gull_2", "intro_1_gull_3", "intro_1_gull_2"}, .Fps = 6, .Flight = 20}},
    {"intro_2",
     {80, 20},
     {40, 140},
     46001,
     {.Place = {109, 378},
      .Frames = {"intro_2_needle_1", "intro_2_needle_1", "intro_2_needle_1", "intro_2_needle_2", "intro_2_needle_3"},
      .Fps = 1,
      .IsLoopable = false}},
    {"intro_3", {80, 60}, {10, 110}, 46002, {.Place = {262, 130}, .Frames = {"intro_3_bolt_1", "intro_3_bolt_2"}, .Fps = 10, .Rest = 1.8f}},
    {"intro_4",
     {76, 20},
     {40, 160},
     46003,
     {.Place = {236, 540}, .Frames = {"intro_4_barrel_1", "intro_4_barrel_2", "intro_4_barrel_3", "intro_4_barrel_2"}, .Fps = 4}},
    {"intro_5",
     {70, 10},
     {40, 160},
     46004,
     {.Place = {127, 512}, .Frames = {"intro_5_spark_1", "intro_5_spark_2", "intro_5_spark_3"}, .Fps = 4, .Rest = 1}},
};

}

static void AddMotion(Node& picture, const Motion& motion)
{
    Node& node = FromTopLeft(Picture(picture, motion.Frames.front()), motion.Place);
    FrameAnimation& animation = FrameAnimation::On(node, motion.Frames, motion.Fps);
    animation.rest = motion.Rest;
    animation.isLoopable = motion.IsLoopable;
    animation.randomStart = false;
    if (motion.Flight) Tweens::MoveBy(&node, {motion.Flight, 0}, Animation::Intro::Seconds);
}

void BuildIntroScene(Scene& scene)
{
    // As wide as the screen, so that nothing dark stands beside them. What a narrow screen leaves out, the pictures move through.
    constexpr float Narrow = 280, Whole = 360;
    const Vec2 hole{std::clamp(Screen::DesignSize().X, Narrow, Whole), 480};
    auto corner = [&](Vec2 place) { return Vec2{std::clamp(place.X - (hole.X - Narrow) / 2, 0.f, Whole - hole.X), place.Y}; };

    Node& root = scene.Add("intro");
    PixelArtCamera::AddTo(root);
    Node& layer = root.AddChild("pictures");
    layer.Stretch();
    Canvas& canvas = layer.Add<Canvas>();
    canvas.Layer = SortLayer::Top;
    canvas.Order = 1003; // above the splash
    layer.Add<Image>().Color = Ink;

    Animation::Intro& intro = layer.Add<Animation::Intro>();
    Node& window = layer.AddChild("window");
    window.SetSize(hole);
    window.Add<RectMask>();
    for (const View& view : Views)
    {
        Node& picture = FromTopLeft(Picture(window, view.Picture), -corner(view.From));
        picture.Add<CanvasGroup>();
        AddMotion(picture, view.Moves);
        picture.SetActive(false);
        intro.pages.push_back({&picture, {-corner(view.To).X, view.To.Y}, view.Text, view.Picture});
    }
    intro.hand = &Picture(window, "point_hand_1", {112, 70 - hole.Y / 2});
    FrameAnimation::On(*intro.hand, {"point_hand_1", "point_hand_1", "point_hand_1", "point_hand_2"}, 2).randomStart = false;
    intro.words = &Words(Piece(window, "slot", {0, 21 - hole.Y / 2}, {268, 34}), "", {}, {254, 30}, Cream);
}

}
