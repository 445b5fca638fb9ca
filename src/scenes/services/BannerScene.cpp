/*
 * Puts up a window for trying out banners by hand, with one page to set a banner up and another to
 * work with it. BannerTester holds the values being edited; the widgets keep references to them,
 * so a key uses what stands there at the moment of the tap. The labels are not told of changes:
 * OnFrame asks the banner again each frame, and swaps the pages according to whether it is
 * initialized. The tester must have its banner before the pages are built.
 */
#include "scenes/services/BannerScene.h"

#include "engine/core/Log.h"
#include "engine/core/Scenes.h"
#include "engine/draw/Image.h"
#include "engine/draw/Screen.h"
#include "engine/input/Button.h"
#include "engine/input/ScrollView.h"
#include "engine/input/Slider.h"
#include "engine/input/TextField.h"
#include "scenes/templates/Pieces.h"
#include "services/banners/BannerAds.h"
#include "services/banners/BannerLayoutCalculator.h"
#include "services/banners/DrawnBanners.h"
#include "services/outside/Outside.h"
#include "ui/device/PixelArtCamera.h"

#include <fmt/format.h>
#include <functional>

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

namespace
{

// Must stand in the order of AdViewPosition, since the code casts both ways between the enum and
// the index. The keys follow this order too, three to a row, so the second row begins with
// Centered and not with CenterLeft.
constexpr const char* Positions[] = {"TopLeft",     "TopCenter",  "TopRight",     "Centered",   "CenterLeft",
                                     "CenterRight", "BottomLeft", "BottomCenter", "BottomRight"};

// What stands in the window: first how a banner shall be made, and then everything that can be done with it.
class BannerTester : public Component
{
public:
    BannerAds* banner = nullptr;
    Node *setUp = nullptr, *controls = nullptr;
    // The page builders fill these in: position on the set-up page, the others on the controls.
    // OnFrame writes to them all without a check, so both pages must be built before the first
    // frame.
    Label *position = nullptr, *status = nullptr, *room = nullptr, *info = nullptr;

    std::string adUnitId = "YOUR_AD_UNIT_ID";
    // Given to the banner at Initialize, and its Configuration again at each tap on Create.
    BannerViewConfig config{.Configuration = {.Position = AdViewPosition::BottomCenter, .Offset = {}}};
    Vec2 customPosition;
    float customWidth = 320;
    Rgba customColor;

    void OnFrame() override
    {
        const AdViewConfiguration& place = config.Configuration;
        setUp->SetActive(!banner->IsInitialized());
        controls->SetActive(banner->IsInitialized());
        position->SetText(place.UsePosition ? Positions[int(place.Position)] : "Offset");
        status->SetText("Status: " + banner->Message());
        float points = 0;
        // The width is multiplied by the density before the call: 320 at a density of 2 goes in as
        // 640.
        Vec2 size = BannerLayoutCalculator::GetCustomBannerSize(customWidth * Outside::Banners->Density(), points);
        room->SetText(fmt::format("{:.0f} points take {:.0f} x {:.0f} pixels", points, size.X, size.Y));
        info->SetText(banner->ToString());
    }

    void LogLayout() const
    {
        Rect place = banner->GetLayout();
        Log::Info(
            fmt::format("Banner Layout: (x:{:.2f}, y:{:.2f}, width:{:.2f}, height:{:.2f})", place.X, place.Y, place.Width, place.Height));
    }
};

// ---- Rows of the window ----

constexpr float Width = 252;

Node& Row(Node& page, float height)
{
    Node& row = page.AddChild("row");
    row.SetSize({Width, height});
    return row;
}

Label& Line(Node& page, const std::string& words, float height = 14)
{
    return Words(Row(page, height), words, {}, {Width, height}, Ink, 9);
}

void Key(Node& row, const std::string& words, int column, int columns, std::function<void()> tapped)
{
    // With 3 columns each gets 252 / 3 = 84, so the middles lie at -84, 0 and 84. The button
    // itself is 4 narrower, which leaves a gap between neighbours.
    float width = Width / float(columns);
    Node& node = Piece(row, "button", {width * (float(column) + 0.5f) - Width / 2, 0}, {width - 4, 20});
    node.Name = words;
    Words(node, words, {0, 1}, {width - 12, 14}, Ink, 8);
    Button& button = node.Add<Button>();
    button.Picture = node.Get<Image>();
    button.Clicked.Add(&button, std::move(tapped));
}

void Keys(Node& page, std::initializer_list<std::pair<const char*, std::function<void()>>> keys)
{
    Node& row = Row(page, 22);
    int column = 0;
    // The list lives only as long as this call, so Key takes its own copy of each function.
    for (const auto& [words, tapped] : keys) Key(row, words, column++, int(keys.size()), tapped);
}

void PositionKeys(Node& page, std::function<void(AdViewPosition)> tapped)
{
    for (int first : {0, 3, 6})
    {
        Node& row = Row(page, 22);
        // Captured by value, because first and i are gone when the key is tapped. Row 3, key 2
        // gives index 5, which is CenterRight.
        for (int i = 0; i < 3; ++i) Key(row, Positions[first + i], i, 3, [=] { tapped(AdViewPosition(first + i)); });
    }
}

// The slider keeps a reference to value and writes to it later, so value has to live as long as
// the page. The fields of the tester do.
void Value(Node& page, const std::string& name, float& value, float max, int digits = 0)
{
    Node& row = Row(page, 16);
    Words(row, name, {-Width / 2 + 20, 0}, {40, 12}, Ink, 8);
    Label& shown = Words(row, fmt::format("{:.{}f}", value, digits), {Width / 2 - 20, 0}, {36, 12}, Ink, 8);
    // 160 wide, from -80 to 80. The name ends at -86 and the number begins at 88, so neither
    // touches the bar.
    Slider& slider = Piece(row, "bar", {}, {Width - 92, 10}).Add<Slider>();
    slider.Object->Name = name;
    slider.Max = max;
    slider.Handle = &Picture(*slider.Object, "button_round");
    slider.Handle->SetScale({0.5f, 0.5f});
    slider.SetValue(value, false);
    slider.Changed.Add(&slider,
                       [&value, &shown, digits](float now)
                       {
                           value = now;
                           shown.SetText(fmt::format("{:.{}f}", now, digits));
                       });
}

void Place(Node& page, Vec2& place)
{
    Value(page, "X:", place.X, Screen::DesignSize().X);
    Value(page, "Y:", place.Y, Screen::DesignSize().Y);
}

// Shows the colour that it makes.
class Swatch : public Component
{
public:
    // Points at the same colour that the sliders change, so a new mix shows at the next frame. It
    // must be set before the first one.
    const Rgba* color = nullptr;
    void OnFrame() override { Object->Get<Image>()->Color = *color; }
};

void Color(Node& page, Rgba& color)
{
    Value(page, "R", color.R, 1, 2);
    Value(page, "G", color.G, 1, 2);
    Value(page, "B", color.B, 1, 2);
    Value(page, "A", color.A, 1, 2);
    Node& box = Row(page, 10);
    box.Add<Image>();
    box.Add<Swatch>().color = &color;
}

// ---- The two pages ----

void BuildSetUp(Node& page, BannerTester& tester)
{
    // A reference to a part of the tester, not to a local copy, so the keys that capture it can
    // still use it after this function has returned.
    AdViewConfiguration& place = tester.config.Configuration;
    Line(page, "Ad Unit ID:");
    Node& typed = Piece(Row(page, 22), "well", {}, {Width, 20});
    TextField& field = typed.Add<TextField>();
    field.Shown = &Words(typed, "", {}, {Width - 12, 14}, Ink, 9);
    field.SetText(tester.adUnitId, false);
    field.Changed.Add(&tester, [&tester](const std::string& text) { tester.adUnitId = text; });

    Line(page, "<b>Initial Configuration</b>");
    // Only this key changes UsePosition. Picking a place below sets Position alone, and the line
    // goes on saying Offset until the enum is switched on.
    Keys(page, {{"Use Position Enum", [&] { place.UsePosition = !place.UsePosition; }}});
    tester.position = &Line(page, "");
    PositionKeys(page, [&](AdViewPosition position) { place.Position = position; });
    Place(page, place.Offset);
    Line(page, "Background Color:");
    Color(page, tester.config.Color);
    Keys(page, {{"Initialize", [&] { tester.banner->InitializeBannerAds(tester.adUnitId, tester.config); }}});
}

void BuildControls(Node& page, BannerTester& tester)
{
    BannerAds& banner = *tester.banner;
    tester.status = &Line(page, "");
    Line(page, "<b>Visibility & Lifecycle</b>");
    Keys(page, {{"Show", [&] { banner.ShowBanner(); }}, {"Hide", [&] { banner.HideBanner(); }}});
    // Create starts from the configuration of the set-up page. The custom position further down
    // counts only once its own key is tapped.
    Keys(page, {{"Create", [&] { banner.CreateBanner(tester.config.Configuration); }}, {"Destroy", [&] { banner.DestroyBanner(); }}});
    Line(page, "<b>Refresh</b>");
    Keys(page, {{"Start Auto-Refresh", [&] { banner.StartAutoRefresh(); }}, {"Stop Auto-Refresh", [&] { banner.StopAutoRefresh(); }}});
    Line(page, "<b>Positioning (Enum)</b>");
    PositionKeys(page, [&](AdViewPosition position) { banner.SetPosition(position); });
    Line(page, "<b>Positioning (Vector2)</b>");
    Place(page, tester.customPosition);
    Keys(page, {{"Set Custom Position", [&] { banner.SetPosition(tester.customPosition); }}});
    Line(page, "<b>Sizing</b>");
    Value(page, "Width:", tester.customWidth, Screen::DesignSize().X);
    tester.room = &Line(page, "");
    Keys(page, {{"Set Width", [&] { banner.SetWidth(tester.customWidth); }}});
    Line(page, "<b>Background Color</b>");
    Color(page, tester.customColor);
    Keys(page, {{"Set Color", [&] { banner.SetColor(tester.customColor); }}});
    Line(page, "<b>Info</b>");
    Keys(page, {{"Log Layout to Console", [&] { tester.LogLayout(); }}});
    tester.info = &Line(page, "", 44);
}

}

void BuildBannerScene(Scene& scene)
{
    Node& root = scene.Add("banners");
    PixelArtCamera::AddTo(root);
    // Static, because Outside::Banners keeps its address after this function returns. Only the
    // board is new each time the scene is built.
    static DrawnBanners drawn;
    drawn.Board = &root;
    Outside::Banners = &drawn;

    Node& window = Piece(root, "card", {}, {272, 380});
    window.Name = "tester";
    Words(window, std::string("<b>Banner Tester</b>"), {0, 174}, {200, 16});
    BannerTester& tester = root.Add<BannerTester>();
    // Before the pages, because BuildControls dereferences the banner while it builds its keys.
    tester.banner = &root.Add<BannerAds>();
    auto addPage = [&](auto build) -> Node*
    {
        ScrollView& list = Scroll(window, {0, -12}, {Width, 340}, 3);
        build(*list.Content, tester);
        return list.Object;
    };
    // Both lists fill the same space in the window. OnFrame keeps one of them active and the other
    // not.
    tester.setUp = addPage(&BuildSetUp);
    tester.controls = addPage(&BuildControls);

    Node& corner = root.AddChild("corner");
    corner.SetAnchors({1, 1}, {1, 1});
    corner.SetPosition({-Width / 2 - 4, -14});
    // Outside the window, or it could not bring the window back. Column 2 of 3 lies 84 to the
    // right of the corner node, which itself stands 130 in from the edge, so the middle of the key
    // is 46 from the edge.
    Key(corner, "Show or Hide", 2, 3, [&window] { window.SetActive(!window.IsActive()); });
}

}
