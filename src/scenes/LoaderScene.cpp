#include "scenes/LoaderScene.h"

#include "engine/core/Scenes.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "scenes/services/Services.h"
#include "scenes/templates/Pieces.h"
#include "shell/Loader.h"
#include "shell/Reload.h"
#include "ui/device/PixelArtCamera.h"
#include "ui/motion/FrameAnimation.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static constexpr Rgba Grape{0x43 / 255.0f, 0x24 / 255.0f, 0x5c / 255.0f, 1};

static Node& AddLayer(Node& root, const char* name, int order)
{
    Node& node = root.AddChild(name);
    node.Stretch();
    Canvas& canvas = node.Add<Canvas>();
    canvas.Layer = SortLayer::Top; // the island is built below
    canvas.Order = order;
    return node;
}

static Image& Fill(Node& parent, Rgba color)
{
    Node& node = parent.AddChild("ground");
    node.Stretch();
    Image& image = node.Add<Image>();
    image.Color = color;
    return image;
}

// The fire, in the middle of the people who sit on the beach.
static Image& AddFire(Node& layer)
{
    Node& hearth = layer.AddChild("hearth");
    hearth.SetAnchors({0.5f, 0}, {0.5f, 0});
    hearth.SetPosition({0, 72});
    Image& image = *Picture(hearth, "anim_1").Get<Image>();
    AnimationView& fire = image.Object->Add<AnimationView>();
    fire.image = &image;
    fire.fps = 8;
    fire.randomStart = false;
    return image;
}

void BuildLoaderScene(Scene& scene)
{
    Node& root = scene.Add("loader");
    Loader& loader = root.Add<Loader>();
    loader.scene = "FirstMap";
    loader.levelName = "island"; // never to be changed: saves lie in a folder of this name
    loader.loadingCamera = &PixelArtCamera::AddTo(root);

    Node& back = AddLayer(root, "picture", 1000);
    loader.canvasBack = &back;
    Fill(back, Grape);
    Node& evening = Picture(back, "title_screen");
    evening.SetAnchors({0.5f, 0}, {0.5f, 0});
    evening.SetPivot({0.5f, 0});
    AddFire(back);

    Node& title = Picture(back, "title_letters", {0, -80});
    title.SetAnchors({0.5f, 1}, {0.5f, 1});
    Picture(title, "title_island", {0, -34});

    Node& front = AddLayer(root, "progress", 1001);
    loader.loadingView = &front;
    front.SetAnchors({0.5f, 0}, {0.5f, 0}); // at the feet of those who wait
    Piece(front, "title_slot", {0, 21}, {268, 34});
    loader.loadingBarRectTransform = Fill(Bar(front, {0, 44}, {268, 10}, "title_bar"), "title_bar_full").Object;
    Label& tips = Words(front, "", {0, 21}, {254, 30}, Cream);
    loader.tipsText = &tips;

    Node& splash = AddLayer(root, "splash", 1002);
    loader.canvasSplash = &splash;
    loader.splashContainer = &Fill(splash, Ink);
    loader.splashImage = &AddFire(splash);

    AddServices(scene);
}

void BuildReloadScene(Scene& scene)
{
    Node& root = scene.Add("reload");
    Reload& reload = root.Add<Reload>();
    Node& splash = AddLayer(root, "splash", 1002);
    reload.splashContainer = &Fill(splash, Ink);
    reload.splashImage = &AddFire(splash);
    for (Image* picture : {reload.splashContainer, reload.splashImage}) picture->Color.A = 0;
    reload.words = &Words(splash, "", {}, {254, 60}, Cream);
}

}
