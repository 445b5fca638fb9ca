#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "engine/input/Slider.h"
#include "scenes/island/Canvases.h"
#include "scenes/templates/Pieces.h"
#include "shell/dev/ResourceTester.h"
#include "shell/dev/TimeSkip.h"
#include "shell/dev/Tools.h"

namespace ThornwakeIsland::IslandScreen
{

using namespace Engine;
using namespace Pieces;

static Slider& AddSlider(Node& parent, Vec2 place, float width)
{
    Node& track = Piece(parent, "bar", place, {width, 12});
    Slider& slider = track.Add<Slider>();
    slider.Handle = &Picture(track, "button_round");
    slider.SetValue(1, false);
    return slider;
}

void AddTools(Node& root, const Cameras& cameras)
{
    Node& canvas = AddCanvas(root, "tools canvas", cameras.Main, 2000);
    canvas.Get<Canvas>()->Layer = SortLayer::Top;
    Node& panel = Piece(canvas, "card", {0, -110}, {264, 110});
    panel.Name = "tools";
    panel.SetAnchors({0.5f, 1}, {0.5f, 1});
    canvas.Add<Tools>().panel = &panel;

    auto key = [&](const char* words, Vec2 place) -> Event<>&
    {
        Node& node = Piece(panel, "button", place, {54, 22});
        node.Name = words;
        Words(node, std::string(words), {0, 1}, {46, 16}, Ink, 9);
        Button& button = node.Add<Button>();
        button.Picture = node.Get<Image>();
        return button.Clicked;
    };

    TimeSkip& time = panel.Add<TimeSkip>();
    time.slider = &AddSlider(panel, {-28, 36}, 180);
    time.durationText = &Words(panel, "", {96, 14}, {62, 70}, Ink, 9);
    key("+ day", {-96, 8}).Add(&time, &TimeSkip::SkipDay);
    key("+ hour", {-40, 8}).Add(&time, &TimeSkip::SkipHour);
    key("+ minute", {16, 8}).Add(&time, &TimeSkip::SkipMinute);
    key("fill", {-96, -20}).Add(&ResourceTester::FillAll);
    key("empty", {-40, -20}).Add(&ResourceTester::EmptyAll);
}

}
