/*
 * Shows visual effects on gallery pages, one function for each page. A function lays out its
 * figures once on the screen node, and where an effect would be over too soon, it adds an Again
 * that starts it anew every few seconds. Again acts before its first wait, so the layout must be
 * finished when it is added. The actions run long after the function has returned, so they may
 * hold on to nodes and components but not to local variables.
 */
#include "content/language/Localization.h"
#include "content/records/people/Person.h"
#include "content/store/Collection.h"
#include "engine/core/Pool.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Image.h"
#include "engine/draw/clips/ClipPlayer.h"
#include "engine/draw/pictures/Sprites.h"
#include "scenes/Subjects.h"
#include "scenes/gallery/Again.h"
#include "scenes/templates/Effects.h"
#include "ui/effects/BurnItemView.h"
#include "ui/effects/EffectsView.h"
#include "ui/effects/FishTap.h"
#include "ui/effects/GenieEffect.h"
#include "ui/effects/ImageEffectDistort.h"
#include "ui/effects/MedalEffect.h"
#include "ui/effects/PortalControl.h"
#include "ui/effects/SetMatrix.h"
#include "ui/messages/BubbleManagerView.h"
#include "ui/motion/AnimationSequence.h"
#include "ui/motion/EnemyAnimation.h"
#include "ui/motion/FrameAnimation.h"
#include "ui/motion/ImageAnimation.h"
#include "ui/widgets/ImageView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

namespace
{

// Answers the outer node, so that an effect applied to it takes in the portrait, the person and
// the name, which are all its children. The portrait is 72 wide on a card of 84, which leaves 12
// for the margins.
Node& Card(Node& parent, Vec2 place)
{
    Node& card = Piece(parent, "card", place, {84, 104});
    Picture(card, "portrait", {0, -4}).SetSize({72, 84});
    Picture(card, "person_maud", {0, -12});
    Words(card, "Maud", {0, 42}, {76, 14});
    return card;
}

void ShowFlights(Node& screen)
{
    Node &from = Piece(screen, "card", {-90, -150}, {60, 60}), &to = Piece(screen, "slot", {90, 190}, {48, 18});
    Node& bag = Piece(screen, "slot", {-90, 190}, {48, 18});
    // Capturing by reference is fine here because from, to and bag are themselves references: the
    // action reaches the nodes, not variables of this function. A plain pointer or number would
    // have to be captured by value.
    screen.Add<Again>(3,
                      [&]
                      {
                          AnimationSequence::AnimateIconNoQueue("resource_wood", &from, &to, 5, 0, true);
                          AnimationSequence::AnimateIconNoQueue("resource_food", &from, &bag, 3, 1, false);
                      });
}

// One icon at a time, on a curve.
void ShowPaths(Node& screen)
{
    Node &from = Piece(screen, "card", {-90, -150}, {60, 60}), &to = Piece(screen, "slot", {90, 190}, {48, 18});
    Node& bag = Piece(screen, "slot", {-90, 190}, {48, 18});
    // Reads both world positions when it is called, so each round starts from where the nodes are
    // then. The target is a parameter, which lets one helper serve both slots.
    auto fly = [&from](const char* icon, const Node& target, bool isResource)
    { return AnimationSequence::AnimatePath(icon, from.WorldPosition(), target.WorldPosition(), 1.2f, 0, isResource); };
    // The helper is copied into the action, since it is a local variable that ends with this
    // function; the nodes are held by reference.
    screen.Add<Again>(3, [=, &screen, &to, &bag]
                      { AnimationSequence::Add(&screen, fly("resource_wood", to, true), fly("resource_food", bag, false)); });
}

// It stands there for a moment and is gone.
void ShowPortal(Node& screen)
{
    // The gate grows to full size by 0.4, holds it until 1.6 and shrinks to nothing at 2, where
    // the call removes it. The clip is made once, before the first round plays it by name.
    Clip::Make("portal", 2)
        .Scale("", {{0, {0, 0}}, {0.4f, {1, 1}, Ease::OutBack}, {1.6f, {1, 1}}, {2, {0, 0}, Ease::InBack}})
        .Call(2, [](Node& gate) { gate.Get<PortalControl>()->DestoryThis(); });
    // A round of 2.5 is longer than the clip's 2, so one portal has closed for half a second
    // before the next opens. Each round builds new nodes, as the gate does not outlive its clip.
    screen.Add<Again>(2.5f,
                      [&screen]
                      {
                          Node& portal = screen.AddChild("portal");
                          Node& gate = Picture(portal, "explore_gate");
                          // Must be on the gate before the clip plays, because the call at the
                          // clip's end gets it from there and uses it without a check.
                          gate.Add<PortalControl>();
                          gate.Add<ClipPlayer>().Play("portal");
                      });
}

// The same card serves every round. It is switched on before the effect is made from it and off
// afterwards, so that only the burning view is seen; the next round has to switch it on again.
void ShowBurn(Node& screen)
{
    Node& card = Card(screen, {0, 20});
    screen.Add<Again>(1.5f,
                      [&card]
                      {
                          card.SetActive(true);
                          BurnItemView* burn = EffectsView::Burn(&card);
                          card.SetActive(false);
                          burn->BurnDelay(0.8f);
                      });
}

// Takes the same steps as ShowBurn: the effect is made while the card is active, and the card is
// hidden before the animation starts.
void ShowGenie(Node& screen)
{
    Node& card = Card(screen, {0, -60});
    screen.Add<Again>(1.5f,
                      [&card]
                      {
                          card.SetActive(true);
                          GenieEffect* genie = EffectsView::GenieEffect(&card);
                          card.SetActive(false);
                          genie->Animate({0.4f, 0.6f});
                      });
}

void ShowBubbles(Node& screen)
{
    Node& card = Card(screen, {0, -80});
    screen.Add<Again>(4, [&card] { BubbleManagerView::AddBubble(Localization::Get(646), &card); });
}

// Run by AddChild in ShowFigures to fill the page node, before the pooled figures join it there.
void BuildFigures(Node& page)
{
    Node& water = page.AddChild("water");
    water.SetPosition({0, 130});
    water.SetSize({200, 100});
    water.Add<Image>().Color = {0.17f, 0.53f, 0.65f, 1};
    water.Add<FishTap>();

    Node& fire = Picture(page, "build_campfire");
    fire.SetPivot({0, 0});
    AnimationView& burning = fire.Add<AnimationView>();
    // The animation is told which image to work on, so Picture must have given the node one
    // already.
    burning.image = fire.Get<Image>();
    burning.fps = 8;

    Node* medal = AddMedal(page, {80, 10}).Object;
    // The medal's pointer is captured by value, since the variable itself ends with this function.
    // Switching the medal off and on sends its components through OnEnable again, which starts
    // over whatever they begin there.
    page.Add<Again>(2,
                    [medal]
                    {
                        medal->SetActive(false);
                        medal->SetActive(true);
                    });
}

void ShowFigures(Node& screen)
{
    Node& page = screen.AddChild("figures", &BuildFigures);
    auto* enemy = Pool::Named("views").Spawn<EnemyAnimation>("EnemyAnimation", &page);
    enemy->Object->SetPosition({-80, -60});
    enemy->SetEnemy(Data::Collection::GetObject<Data::Person>("person_badger"));
    auto* garden = Pool::Named("views").Spawn<EnemyAnimation>("GardenAnimation", &page);
    garden->Object->SetPosition({-20, -60});
    garden->SetGarden(true);
}

// A fish that jumps by itself, and a plain picture in its own size and twice as large.
void ShowPictures(Node& screen)
{
    screen.AddChild("fish",
                    [](Node& node)
                    {
                        node.SetPosition({0, 90});
                        auto& fish = node.Add<ImageAnimation>();
                        // The image is set before Init, which receives the three pictures to play.
                        fish.image = &node.Add<Image>();
                        fish.Init({Sprites::Get("fish_1"), Sprites::Get("fish_2"), Sprites::Get("fish_3")});
                        fish.autoPlay = true;
                        fish.loop = ImageAnimate::YOYO;
                        fish.loopDelay = 0.5f;
                        fish.playFps = 6;
                    });
    // The first round places the plain picture at x -50, the second the doubled one at x 50. The
    // image and the size flag are set before Init, and the sprite comes last.
    for (bool isDouble : {false, true})
    {
        Node& node = screen.AddChild("picture");
        node.SetPosition({isDouble ? 50.f : -50.f, -40});
        auto& view = node.Add<ImageView>();
        view.image = &node.Add<Image>();
        view.doubleSize = isDouble;
        view.Init();
        view.SetSprite(Sprites::Get("resource_wood"));
    }
}

// Nothing but clouds may hang below the two buildings, because each round treats all their
// children as clouds from the pool.
void ShowDust(Node& screen)
{
    Node& hut = Picture(screen, "build_house_2", {-50, 40});
    Node& fire = Picture(screen, "build_campfire", {60, 30});
    screen.Add<Again>(3,
                      [&]
                      {
                          Pool& views = Pool::Named("views");
                          for (Node* building : {&hut, &fire})
                          {
                              for (Node* cloud : building->Children()) views.Return(cloud);
                              views.Spawn("CloudAnimation", building);
                          }
                      });
}

void ShowLenses(Node& screen)
{
    Camera* camera = Camera::Main();
    // The main camera is not made by this page and may already carry the effect from an earlier
    // visit, so it is added only if it is absent. The action below relies on finding it there.
    if (!camera->Object->Get<ImageEffectDistort>()) camera->Object->Add<ImageEffectDistort>();
    screen.Add<Again>(1.5f, [camera] { camera->Object->Get<ImageEffectDistort>()->StartIt(); });

    Node& picture = Picture(screen, "explore_beach", {0, 100});
    SetMatrix& leaning = picture.Add<SetMatrix>();
    // Gets the screen as its canvas and the main camera as its front camera, the same camera that
    // carries the distortion.
    leaning.canvas = &screen;
    leaning.cameraFront = camera;
    leaning.image = picture.Get<Image>();
}

}

// Each name stands for what its page shows, and a page with several views lists them in one
// string, parted by spaces.
extern const Exhibit EffectPages{.Pages = {
                                     {"IconParticle", &ShowFlights},
                                     {"IconView IconBoxView", &ShowPaths},
                                     {"PortalControl", &ShowPortal},
                                     {"BurnItemView", &ShowBurn},
                                     {"GenieEffect", &ShowGenie},
                                     {"SpeechBubble", &ShowBubbles},
                                     {"Fish EnemyAnimation GardenAnimation", &ShowFigures},
                                     {"ImageAnimation ImageView", &ShowPictures},
                                     {"CloudAnimation", &ShowDust},
                                     {"ImageEffectDistort", &ShowLenses},
                                 }};

}
