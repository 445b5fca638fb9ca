#include "scenes/IntroScene.h"

#include "engine/core/Scenes.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/draw/pictures/Sprites.h"
#include "scenes/templates/Pieces.h"
#include "shell/Intro.h"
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
    float Rest = 0; // seconds after each round, in which it isn't shown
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
    Node& root = scene.Add("intro");
    PixelArtCamera::AddTo(root);
    Node& layer = root.AddChild("pictures");
    layer.Stretch();
    Canvas& canvas = layer.Add<Canvas>();
    canvas.Layer = SortLayer::Top;
    canvas.Order = 1003; // above the splash
    layer.Add<Image>().Color = Ink;

    Animation::Intro& intro = layer.Add<Animation::Intro>();
    intro.window = &layer.AddChild("window");
    for (const View& view : Views)
    {
        Node& picture = FromTopLeft(Picture(*intro.window, view.Picture), {});
        picture.Add<CanvasGroup>();
        AddMotion(picture, view.Moves);
        picture.SetActive(false);
        intro.pages.push_back({&picture, view.From, view.To, view.Text, view.Picture});
    }

    intro.hand = &Picture(layer, "point_hand_1");
    FrameAnimation::On(*intro.hand, {"point_hand_1", "point_hand_1", "point_hand_1", "point_hand_2"}, 2).randomStart = false;
    intro.slot = &Piece(layer, "slot", {}, {268, 34});
    intro.words = &Words(*intro.slot, "", {}, {254, 30}, Cream);
}
}
