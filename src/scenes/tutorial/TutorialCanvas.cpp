#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/draw/pictures/Sprites.h"
#include "engine/input/Button.h"
#include "scenes/island/Canvases.h"
#include "scenes/templates/Pieces.h"
#include "tutorial/DragParts.h"
#include "tutorial/TapParts.h"
#include "tutorial/TutorialHand.h"
#include "tutorial/TutorialPopup.h"
#include "tutorial/TutorialView.h"

namespace ThornwakeIsland
{

using namespace Engine;

template<class Part, class... Values> static auto Step(Values... values)
{
    return [=]() -> std::unique_ptr<TutorialPart> { return std::make_unique<Part>(values...); };
}

// The steps, in their order. Where a castaway can be dragged, the place must stand in its handle already: a step before it sees to that.
static void AddSteps(TutorialView& tutorial)
{
    constexpr bool OnStart = true, OnFinish = true;
    tutorial.list = {
        Step<ExploreTutorialPart>("explore_beach", 30700, !OnStart, OnFinish),
        Step<SelectExploreTutorialPart>("explore_ridge", 30701, 30702),
        Step<TutorialPopup>("person_robert", 30713),
        Step<SpreadWorkforceTutorialPart>("forage_driftwood", 30703),
        Step<DragPart>("forage_driftwood", 30704),
        Step<DragPart>("build_campfire", 30705),
        Step<SelectForageTutorialPart>("forage_flotsam", 30714, 30715),
        Step<KillPersonPart>("person_adam", "explore_ridge", 30716),
        Step<OpenRehabTutorialPart>("person_adam", 30706, 30707),
        Step<BuyPersonPart>("person_shop_item_oliver", "person_oliver", 30708, 30709, 30710),
        Step<SelectExploreTutorialPart>("explore_ridge", 30701, 30702), // players may have chosen another place meanwhile
        Step<LastWayUpPart>("explore_ridge", 30711),
        Step<RushTutorialPart>("explore_ridge", 30717),
    };
}

static Image* AddShade(Node& camp)
{
    Node& shade = camp.AddChild("tutorial shade");
    shade.Stretch();
    Image& image = shade.Add<Image>();
    image.Color = {Pieces::Ink.R, Pieces::Ink.G, Pieces::Ink.B, 0};
    image.CatchesInput = false;
    return &image;
}

static Node& AddLayer(Node& root, const char* name, Camera* camera, int order)
{
    Node& canvas = IslandScreen::AddCanvas(root, name, camera, order);
    canvas.Get<Canvas>()->Layer = SortLayer::Dialogs;
    return canvas;
}

static TutorialHand& AddHand(Node& layer, Image* shade)
{
    Node& node = Pieces::Picture(layer, "point_hand_1");
    node.Name = "tutorial hand";
    node.SetPivot(node.Get<Image>()->Picture->Pivot / node.Size()); // its fingertip
    node.SetScale({0, 0});
    TutorialHand& hand = node.Add<TutorialHand>();
    hand.icon = node.Get<Image>();
    hand.icon->CatchesInput = false;
    hand.shade = shade;
    hand.press = Sprites::Get("point_hand_2");
    return hand;
}

void IslandScreen::AddTutorial(Node& root, const Cameras& cameras)
{
    TutorialHand* hand = &AddHand(AddLayer(root, "hand canvas", cameras.Main, 1100), // above all dialogs: it also shows how to close them
                                  AddShade(*root.Find("camp canvas")));
    Node& canvas = AddLayer(root, "tutorial canvas", cameras.Main, 600); // above the shop, below all dialogs
    canvas.AddChild("tutorial",
                    [hand](Node& node)
                    {
                        node.Stretch();
                        TutorialView& tutorial = node.Add<TutorialView>();
                        AddSteps(tutorial);
                        tutorial.hand = hand;
                        Button& skip = Pieces::Heard(Pieces::RoundKey(node, "skip tutorial", "arrow_right", {}));
                        skip.Object->SetAnchors({0, 0}, {0, 0});
                        skip.Object->SetPosition({20, 20});
                        skip.Clicked.Add(&tutorial, &TutorialView::OnSkipClick);
                        tutorial.skipButton = skip.Object;
                    });
}

}
