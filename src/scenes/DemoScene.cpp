#include "scenes/DemoScene.h"

#include "engine/core/Scenes.h"
#include "engine/core/Time.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/draw/Mask.h"
#include "engine/draw/Particles.h"
#include "engine/draw/RawImage.h"
#include "engine/draw/driver/RenderTexture.h"
#include "engine/input/Button.h"
#include "engine/input/ScrollView.h"
#include "engine/layout/VerticalLayout.h"
#include "engine/letters/Label.h"
#include "scenes/templates/Pieces.h"
#include "ui/device/PixelArtCamera.h"
#include "ui/text/FontManager.h"

#include <memory>

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

namespace
{

// A button whose words aren't among the texts of the game.
Button& Key(Node& parent, const char* name, const char* text, Vec2 place, Vec2 size)
{
    Node& node = Piece(parent, "button", place, size);
    node.Name = name;
    Words(node, text, {0, 1}, size);
    Button& button = node.Add<Button>();
    button.Picture = node.Get<Image>();
    return button;
}

// ---- Behaviour ----

// A card that can be dragged to the woodyard, and flies home from anywhere.
class DemoCard : public Component, public DragHandler
{
public:
    Node* yard = nullptr;
    Label* count = nullptr;
    Particles* chips = nullptr;

    void OnCreate() override { home = Object->Position(); }

    void OnBeginDrag(PointerEvent& pointer) override
    {
        Tweens::Kill(Object);
        Object->ToFront();
        grip = Object->LocalPosition() - pointer.In(*Object->Parent());
    }

    void OnDrag(PointerEvent& pointer) override { Object->SetLocalPosition(pointer.In(*Object->Parent()) + grip); }

    void OnEndDrag(PointerEvent&) override
    {
        if (yard->LocalRect().Contains(yard->ToLocal(Object->WorldPosition())))
        {
            count->SetText("Wood: " + std::to_string(++wood));
            chips->Play();
        }
        FlyHome();
    }

    void OnPointerLost(PointerEvent&) override { FlyHome(); }

private:
    void FlyHome() { Tweens::Move(Object, home, 0.4f).SetEase(Ease::OutBack); }

    Vec2 home, grip;
    int wood = 0;
};

// Grows over a shade that darkens the rest, and shrinks away again.
class DemoDialog : public Component
{
public:
    CanvasGroup* shade = nullptr;
    Node* panel = nullptr;

    void OnCreate() override { Object->SetActive(false); }

    void Show()
    {
        Object->SetActive(true);
        Move(1, Ease::OutBack);
    }

    void Hide()
    {
        Move(0, Ease::InBack).OnEnd(this, [this] { Object->SetActive(false); });
    }

private:
    Tween Move(float share, Ease::Kind ease)
    {
        Tweens::Kill(shade);
        Tweens::Kill(panel);
        Tweens::Fade(shade, share, 0.3f);
        return Tweens::Scale(panel, {0.2f + 0.8f * share, 0.2f + 0.8f * share}, 0.3f).SetEase(ease);
    }
};

// Shows what a camera of its own sees elsewhere in the world.
class DemoMirror : public Component
{
public:
    Camera* camera = nullptr;
    RenderTexture texture{40, 40};

    void OnCreate() override { camera->Target = &texture; }
    void OnAfterRender(Painter&) override { camera->Render(); }
};

// ---- Parts of the screen ----

void AddTexts(Node& root)
{
    Node& window = root.AddChild("texts");
    window.SetAnchors({0.5f, 1}, {0.5f, 1});
    window.SetPosition({0, -70});
    window.SetSize({264, 120});
    window.Add<Graphic>(); // catches the finger between the rows
    window.Add<RectMask>();
    Node& rows = window.AddChild("rows");
    rows.SetAnchors({0, 1}, {1, 1});
    rows.SetPivot({0.5f, 1});
    ScrollView& list = window.Add<ScrollView>();
    list.Content = &rows;

    const char* const texts[] = {
        "Firewood <b><sprite name=resource_wood></b> for <b>five</b> days",
        "Brennholz <b><sprite name=resource_wood></b> für <b>fünf</b> Tage",
        "Leña <b><sprite name=resource_wood></b> para <b>cinco</b> días",
        "Du bois <b><sprite name=resource_wood></b> pour <b>cinq</b> jours",
        "Legna <b><sprite name=resource_wood></b> per <b>cinque</b> giorni",
        "Lenha <b><sprite name=resource_wood></b> para <b>cinco</b> dias",
        "Дрова <b><sprite name=resource_wood></b> на <b>пять</b> дней",
        "<b>Beş</b> günlük odun <b><sprite name=resource_wood></b> yığını",
        "<b>닷새</b> 동안 쓸 장작 <b><sprite name=resource_wood></b>",
        "够烧<b>五天</b>的木柴 <b><sprite name=resource_wood></b>",
    };
    const float height = 20;
    rows.SetSizeDelta({0, height * float(std::size(texts))});
    VerticalLayout& layout = rows.Add<VerticalLayout>();
    layout.ExpandChildren = layout.FitChildren = {true, true};
    for (const char* text : texts)
    {
        Node& row = rows.AddChild("row");
        row.SetSize({264, height});
        Label& label = row.Add<Label>(text);
        label.Alignment = Align::Center;
        label.Color = FontManager::GetShaderColor({"scenery"});
    }
}

void AddPictures(Node& root)
{
    Node& row = root.AddChild("pictures");
    row.SetAnchors({0.5f, 1}, {0.5f, 1});
    row.SetPosition({0, -162});
    auto well = [&](int i) -> Node& { return Piece(row, "well", {float(i - 2) * 54, 0}, {48, 48}); };

    Node& filled = well(0);
    Piece(filled, "bar", {0, -14}, {40, 10});
    Image& bar = *Piece(filled, "general_bar_blue", {0, -14}, {36, 6}).Get<Image>();
    Image& clock = *Picture(filled, "icons_clock", {0, 6}).Get<Image>();
    clock.Kind = bar.Kind = ImageKind::Filled;
    clock.From = FillFrom::Clock;
    Tweens::Run(&clock, 0, 1, 3, [&bar, &clock](float share) { bar.Fill = clock.Fill = share; }).SetLoops(-1);

    Image& flash = *Picture(well(1), "person_maud", {0, 0}).Get<Image>();
    flash.Mix = Tint::Add;
    flash.Color = {0, 0, 0, 1};
    Tweens::Color(&flash, {0.7f, 0.2f, 0.2f, 1}, 0.5f).SetLoops(-1, LoopKind::Yoyo);

    Node& hole = Picture(well(2), "button_round", {0, 0});
    hole.Add<Mask>();
    Node& inside = Picture(hole, "camp", {0, 0});
    Tweens::MoveX(&inside, 60, 4).From(-60).SetEase(Ease::InOutSine).SetLoops(-1, LoopKind::Yoyo);

    Node& frame = well(3);
    DemoMirror& mirror = frame.Add<DemoMirror>();
    Node& glass = frame.AddChild("glass");
    glass.SetSize({40, 40});
    glass.Add<RawImage>(&mirror.texture);
    Node& stage = root.AddChild("stage");
    stage.SetPosition({1000, 0});
    mirror.camera = &stage.Add<Camera>();
    mirror.camera->HalfHeight = 20;
    stage.Add<Canvas>().View = mirror.camera;
    Tweens::Rotate(&Picture(stage, "icons_explore", {0, 0}), -360, 4).SetEase(Ease::Linear).SetLoops(-1);

    Node& grows = Piece(well(4), "button", {0, 0}, {16, 18});
    Tweens::Size(&grows, {40, 38}, 1.5f).SetEase(Ease::InOutSine).Snap().SetLoops(-1, LoopKind::Yoyo);
}

void AddWork(Node& root)
{
    Node& ground = root.AddChild("ground");
    ground.SetAnchors({0.5f, 0}, {0.5f, 0});

    Node& fire = Picture(ground, "build_campfire", {0, 120});
    Node& embers = fire.AddChild("embers");
    embers.SetSize({12, 4});
    Particles& sparks = embers.Add<Particles>();
    sparks.Emitting = true;
    sparks.Rate = 12;
    sparks.Life = 1.2f;
    sparks.Speed = 25;
    sparks.DirectionSpread = 15;
    sparks.Size = 2;
    sparks.Colors = {{1, 0.95f, 0.65f, 1}, {0.96f, 0.57f, 0.34f, 1}, {0.49f, 0.11f, 0.2f, 0}};

    Node& yard = Piece(ground, "card", {84, 110}, {92, 100});
    yard.Name = "yard";
    Picture(yard, "build_woodyard", {0, 8});
    Label& count = Words(yard, "Wood: 0", {0, -36}, {88, 14}, Claret);
    Node& chips = yard.AddChild("chips");
    Particles& splinters = chips.Add<Particles>();
    splinters.Picture = Sprites::Get("resource_wood");
    splinters.Loop = false;
    splinters.Burst = 8;
    splinters.Rate = 0;
    splinters.Speed = 70;
    splinters.Pull = {0, -120};
    splinters.Spin = 200;
    splinters.Colors = {{1, 1, 1, 1}, {1, 1, 1, 1}, {1, 1, 1, 0}};

    Node& card = Piece(ground, "card", {-84, 110}, {84, 136});
    card.Name = "castaway";
    Picture(card, "portrait", {0, -6});
    for (const char* layer : {"adam_body", "adam_arm", "adam_head", "adam_face", "adam_hair"}) Picture(card, layer, {0, -6});
    Words(card, "Ambrose", {0, 56}, {80, 14});
    DemoCard& drag = card.Add<DemoCard>();
    drag.yard = &yard;
    drag.count = &count;
    drag.chips = &splinters;
}

void AddDialog(Node& root)
{
    Button& letter = Key(root, "letter", "Open the letter", {0, 22}, {130, 24});
    letter.Object->SetAnchors({0.5f, 0}, {0.5f, 0});

    Node& dialog = root.AddChild("dialog");
    dialog.Stretch();
    dialog.Add<Canvas>().Layer = SortLayer::Dialogs;
    DemoDialog& view = dialog.Add<DemoDialog>();
    letter.Clicked.Add(&view, &DemoDialog::Show);

    Node& shade = dialog.AddChild("shade");
    shade.Stretch();
    shade.Add<Image>().Color = {Ink.R, Ink.G, Ink.B, 0.7f};
    view.shade = &shade.Add<CanvasGroup>();
    view.shade->Alpha = 0;

    Node& panel = Piece(dialog, "panel", {0, 10}, {232, 160});
    panel.SetScale({0.2f, 0.2f});
    view.panel = &panel;
    Node& ribbon = Piece(panel, "title", {0, 76}, {160, 24});
    Words(ribbon, "The First Delivery", {0, 1}, {140, 20}, Cream);
    Words(panel, "The letter is addressed to whoever finds the island. It asks for the rent.", {0, 14}, {190, 70});
    Key(panel, "close", "Pay later", {0, -46}, {110, 24}).Clicked.Add(&view, &DemoDialog::Hide);
}

}

void BuildDemoScene(Scene& scene)
{
    Node& root = scene.Add("demo");
    PixelArtCamera::AddTo(root);

    Node& island = Picture(root, "camp", {0, 0});
    island.SetAnchors({0.5f, 0}, {0.5f, 0});
    island.SetPivot({0.5f, 0});
    AddTexts(root);
    AddPictures(root);
    AddWork(root);
    AddDialog(root);
}

}
