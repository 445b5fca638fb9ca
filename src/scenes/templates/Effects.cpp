#include "scenes/templates/Effects.h"

#include "engine/core/Pool.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/draw/Mask.h"
#include "engine/draw/Particles.h"
#include "engine/draw/clips/Animator.h"
#include "engine/sound/Sound.h"
#include "ui/effects/BurnItemView.h"
#include "ui/effects/EffectsView.h"
#include "ui/effects/GenieEffect.h"
#include "ui/effects/IconParticle.h"
#include "ui/effects/MedalEffect.h"
#include "ui/effects/RandomPlay.h"
#include "ui/effects/SkewImage.h"
#include "ui/messages/BubbleManagerView.h"
#include "ui/messages/SpeechBubble.h"
#include "ui/motion/AnimationSequence.h"
#include "ui/motion/EnemyAnimation.h"
#include "ui/widgets/IconView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

// ---- Flights ----

static void BuildIconParticle(Node& node)
{
    IconParticle& particle = node.Add<IconParticle>();
    particle.back = Piece(node, "tag", {}, {22, 22}).Get<Image>();
    particle.image = &node.AddChild("icon").Add<Image>();
    particle.back->CatchesInput = particle.image->CatchesInput = false;
}

static void BuildIcon(Node& node)
{
    IconView& icon = node.Add<IconView>();
    icon.image = &node.AddChild("icon").Add<Image>();
    icon.image->CatchesInput = false;
}

static void BuildIconBox(Node& node)
{
    Piece(node, "tag", {}, {22, 22}).Get<Image>()->CatchesInput = false;
    BuildIcon(node);
}

// ---- Speech ----

static void BuildSpeechBubble(Node& node)
{
    node.SetPivot({0.5f, 0}); // the tip
    Node& point = Picture(node, "tag_point");
    point.SetAnchors({0.5f, 0}, {0.5f, 0});
    point.SetPivot({0.5f, 0});
    const Vec2 above{0, point.Size().Y - 1};
    Node& paper = Piece(node, "tag", {}, {});
    paper.Stretch();
    paper.SetPosition(above);
    point.ToFront();
    for (Image* image : node.AllBelow<Image>()) image->CatchesInput = false;
    Label& words = Words(node, "", {}, {});
    words.TooLong = Overflow::Show;
    words.Object->Stretch();
    words.Object->SetPosition(above);
    words.Object->SetSizeDelta({-16, -12});
    node.Add<SpeechBubble>().contentText = &words;
}

// ---- Fish ----

static void BuildFish(Node& node)
{
    const Vec2 out{-12, 0}, top{-2, 26}, back{10, 2};
    Clip::Make("fishJump", 1)
        .Picture("body", {{0, "fish_1"}, {0.22f, "fish_2"}, {0.42f, "fish_3"}})
        .Place("body", {{0, out}, {0.32f, top, Ease::OutQuad}, {0.62f, back, Ease::InQuad}})
        .Active("body", {{0, true}, {0.62f, false}})
        .Picture("splash", {{0, "splash_1"}, {0.12f, "splash_2"}, {0.62f, "splash_1"}, {0.76f, "splash_2"}})
        .Place("splash", {{0, out}, {0.6f, out}, {0.61f, back}})
        .Active("splash", {{0, true}, {0.3f, false}, {0.62f, true}, {0.95f, false}})
        .Call(0.62f, [](Node&) { Sound::Play("fish_end"); });

    Picture(node, "splash_1").Name = "splash";
    Picture(node, "fish_1").Name = "body";
    node.Add<Animator>().State("jump", "fishJump");
}

// ---- Dust ----

// Hides whatever it is spawned on for half a second, and thins out for two more.
static void BuildCloudAnimation(Node& node)
{
    struct Puff
    {
        Vec2 Place; // a share of the building
        float Start;
    };
    static constexpr Puff Puffs[] = {
        {{0.50f, 0.15f}, 0},     {{0.12f, 0.15f}, 0.04f}, {{0.88f, 0.15f}, 0.06f}, {{0.30f, 0.45f}, 0.1f}, {{0.72f, 0.50f}, 0.12f},
        {{0.50f, 0.35f}, 0.08f}, {{0.50f, 0.62f}, 0.14f}, {{0.50f, 0.80f}, 0.16f}, {{0.15f, 0.75f}, 0.2f}, {{0.85f, 0.80f}, 0.22f},
        {{0.35f, 0.20f}, 0.5f},  {{0.70f, 0.25f}, 0.6f},  {{0.50f, 0.55f}, 0.7f},  {{0.10f, 0.30f}, 0.9f}, {{0.90f, 0.40f}, 1.1f},
        {{0.45f, 0.10f}, 1.3f},  {{0.70f, 0.10f}, 1.7f},
    };
    node.Stretch();
    Clip& cloud = Clip::Make("cloud", 2.9f);
    for (const Puff& puff : Puffs)
    {
        Node& dust = Picture(node, "puff_1");
        dust.Name = "puff " + std::to_string(&puff - Puffs);
        dust.SetAnchors(puff.Place, puff.Place);
        float at = puff.Start;
        cloud.Active(dust.Name, {{0, false}, {at, true}, {at + 1.1f, false}});
        cloud.Picture(dust.Name,
                      {{at, "puff_1"}, {at + 0.08f, "puff_2"}, {at + 0.18f, "puff_3"}, {at + 0.6f, "puff_4"}, {at + 0.85f, "puff_5"}});
        cloud.Place(dust.Name, {{at, {0, 0}}, {at + 1.1f, {0, 14}, Ease::OutQuad}});
    }
    node.Add<Animator>().State("cloud", "cloud");
}

// ---- Who or what waits at a place on the map ----

// A figure with four clips: away, how it comes, how it waits, and how it leaves.
static void BuildFigure(Node& node, const char* away, const char* comes, const char* waits, const char* leaves)
{
    Node& figure = node.AddChild("figure");
    figure.SetPivot({0.5f, 0});
    Animator& animator = node.Add<Animator>();
    animator.State("away", away).State("comes", comes).State("waits", waits).State("leaves", leaves);
    animator.Rule("away", "comes").When("Fight");
    animator.Rule("comes", "waits").AtEnd();
    animator.Rule("waits", "leaves").Unless("Fight");
    EnemyAnimation& waiting = node.Add<EnemyAnimation>();
    waiting.image = &figure.Add<Image>();
    waiting.animator = &animator;
}

static void BuildEnemyAnimation(Node& node)
{
    const Vec2 behind{0, -6}, there{0, 0}, up{0, 1};
    Clip::Make("enemyAway", 0).Alpha("figure", {{0, 0}});
    Clip::Make("enemyComes", 0.4f).Alpha("figure", {{0, 0}, {0.2f, 1}}).Place("figure", {{0, behind}, {0.4f, there, Ease::OutBack}});
    Clip::Make("enemyWaits", 1.6f, true).Place("figure", {{0, there}, {0.8f, up, Ease::InOutSine}, {1.6f, there, Ease::InOutSine}});
    Clip::Make("enemyLeaves", 0.4f)
        .Alpha("figure", {{0, 1}, {0.4f, 0}})
        .Place("figure", {{0, there}, {0.4f, behind, Ease::InQuad}})
        .Call(0.4f, [](Node& enemy) { enemy.Get<EnemyAnimation>()->OnFightEnd(); });
    BuildFigure(node, "enemyAway", "enemyComes", "enemyWaits", "enemyLeaves");
    node.Add<RandomPlay>("waits");
}

// It comes out of the ground, and goes back there.
static void BuildGardenAnimation(Node& node)
{
    const Vec2 flat{1, 0}, whole{1, 1}, breath{1, 1.03f};
    Clip::Make("gardenAway", 0).Scale("figure", {{0, flat}});
    Clip::Make("gardenGrows", 0.6f).Scale("figure", {{0, flat}, {0.6f, whole, Ease::OutBack}});
    Clip::Make("gardenStands", 2.4f, true).Scale("figure", {{0, whole}, {1.2f, breath, Ease::InOutSine}, {2.4f, whole, Ease::InOutSine}});
    Clip::Make("gardenShrinks", 0.4f)
        .Scale("figure", {{0, whole}, {0.4f, flat, Ease::InBack}})
        .Call(0.4f, [](Node& garden) { garden.Get<EnemyAnimation>()->OnFightEnd(); });
    BuildFigure(node, "gardenAway", "gardenGrows", "gardenStands", "gardenShrinks");
}

// ---- Medals ----

MedalEffect& AddMedal(Node& parent, Vec2 place)
{
    Node& node = Picture(parent, "medal", place);
    MedalEffect& effect = node.Add<MedalEffect>();
    effect.medal = node.Get<Image>();
    effect.mask = &node.Add<Mask>();
    effect.canvasGroup = &node.Add<CanvasGroup>();

    Node& gleam = node.AddChild("gleam");
    gleam.SetAnchors({0, 0.5f}, {0, 0.5f});
    gleam.SetPivot({0, 0.5f});
    gleam.SetSize({16, node.Size().Y});
    SkewImage& shine = gleam.Add<SkewImage>();
    shine.SkewVertical = 0;
    shine.SkewHorizontal = -0.4f;
    shine.Color = {1, 1, 1, 0.6f};
    effect.shine = &shine;
    return effect;
}

// ---- Gems at work ----

static Particles& AddSparks(Node& card)
{
    Node& node = card.AddChild("sparks");
    node.Stretch();
    Particles& sparks = node.Add<Particles>();
    sparks.Picture = Sprites::Get("icons_star");
    sparks.Life = 0.5f;
    sparks.LifeSpread = 0.3f;
    sparks.EndSize = 0.2f;
    sparks.Spin = 180;
    return sparks;
}

RushSparks AddRushSparks(Node& card)
{
    Particles &running = AddSparks(card), &end = AddSparks(card);
    running.Rate = 40;
    end.Loop = false;
    end.Rate = 0;
    end.Burst = 16;
    end.Speed = 60;
    end.Pull = {0, -80};
    return {&running, &end};
}

// ---- All of them ----

template<class Layer> static void AddLayer(Node& root, const char* name, SortLayer sorting)
{
    Node& node = root.AddChild(name);
    node.Stretch();
    node.Add<Canvas>().Layer = sorting;
    node.Add<Layer>();
}

void AddEffects(Node& root)
{
    Pool& views = Pool::Named("views");
    views.Register("BurnItemView", [](Node& node) { node.Add<BurnItemView>(); });
    views.Register("CloudAnimation", &BuildCloudAnimation);
    views.Register("EnemyAnimation", &BuildEnemyAnimation);
    views.Register("GardenAnimation", &BuildGardenAnimation);
    views.Register("Fish", &BuildFish);
    views.Register("GenieEffect", [](Node& node) { node.Add<GenieEffect>(); });
    views.Register("IconBoxView", &BuildIconBox);
    views.Register("IconParticle", &BuildIconParticle);
    views.Register("IconView", &BuildIcon);
    views.Register("SpeechBubble", &BuildSpeechBubble);

    AddLayer<EffectsView>(root, "effects", SortLayer::Selected);
    AddLayer<BubbleManagerView>(root, "bubbles", SortLayer::Selected);
    AddLayer<AnimationSequence>(root, "flights", SortLayer::Top);
}

}
