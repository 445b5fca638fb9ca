/*
 * Builds the window that tells what was produced while the player was away, with a pooled row for
 * each product, and opens it with an invented gain. Texts hang from the top edge and keys stand on
 * the bottom edge, so both keep their distance when the height of the window changes.
 * RegisterWhileAway makes the row known to the pool by name.
 */
#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/core/Pool.h"
#include "engine/input/ScrollView.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Dialogs.h"
#include "shell/LaborGainItem.h"
#include "shell/LaborTrackerView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static void BuildGainItem(Node& node)
{
    node.SetSize({0, 56});
    Piece(node, "card", {}, {}).Stretch();
    LaborGainItem& item = node.Add<LaborGainItem>();
    Node& window = Piece(node, "well", {-80, 0}, {40, 40});
    item.workshop = Picture(window, "labor_food_1").Get<Image>();
    item.name = &Words(node, "", {-2, 11}, {96, 16});
    item.name->Alignment = Align::Left;
    item.amount = &Words(node, "", {60, 11}, {34, 16}, Fern);
    item.amount->Alignment = Align::Right;
    item.product = Picture(node, "icons_food", {88, 11}).Get<Image>();
    Node& room = Bar(node, {24, -10}, {148, 14});
    // The item gets the filling alone, while the label for a full store lies over the whole bar.
    item.bar = Fill(room, "general_bar_yellow").Object;
    constexpr int Full = 46025;
    item.full = &Words(room, Full, {}, {140, 12}, Ink, 8);
}

static void AddLaborTracker(DialogCanvas& canvas)
{
    constexpr int WhileYouWereAway = 30764, WatchAndGet = 30765, EverybodyWasBusy = 46014, ThankThem = 46015;
    LaborTrackerView& view = AddWindow<LaborTrackerView>(canvas, "labor tracker", WhileYouWereAway, 252);
    // Ties a label to the middle of the upper edge; place is the distance down from there, 28 for
    // the time and 56 for the line below it.
    auto atTop = [&](Label& words, float place)
    {
        words.Object->SetAnchors({0.5f, 1}, {0.5f, 1});
        words.Object->SetPosition({0, -place});
    };
    view.timeText = &Words(Body(view), "", {}, {200, 18}, Ink, 13);
    atTop(*view.timeText, 28);
    atTop(Words(Body(view), EverybodyWasBusy, {}, {210, 28}, Claret, 9), 56);

    view.scrollRect = &Scroll(Body(view), {}, {216, 0}, 6);
    Node& list = *view.scrollRect->Object; // between the words and the buttons, however high the window is
    list.SetAnchors({0.5f, 0}, {0.5f, 1});
    list.SetSizeDelta({216, 0});

    Button& watch = Key(Body(view), "watch", 0, {0, 75}, {216, 37}, "card");
    // From here on the height of 75 counts from the lower edge. The other key stands at 32, and as
    // both are 37 high, 6 remain between them.
    watch.Object->SetAnchors({0.5f, 0}, {0.5f, 0});
    watch.Clicked.Add(&view, &LaborTrackerView::WatchAd);
    view.watchAdButton = watch.Object;
    Picture(*watch.Object, "package", {-84, 0});
    Words(*watch.Object, WatchAndGet, {14, 8}, {150, 12}, Claret, 9);
    // The key's own label, made with text 0 before the line above was added. It moves to -6 to
    // make room for that line at 8.
    view.watchAdText = watch.Object->GetBelow<Label>();
    view.watchAdText->Object->SetPosition({14, -6});

    Button& ok = Key(Body(view), "ok", ThankThem, {0, 32}, {216, 37});
    ok.Object->SetAnchors({0.5f, 0}, {0.5f, 0});
    CloseWith(ok, view);
}

static void ShowLaborTracker(Node&)
{
    Logic::LaborGain::Production made;
    // The same 1250 of each, so that the rows differ by product and not by amount.
    for (const char* id : {"resource_food", "resource_wood", "resource_stone", "resource_rope", "resource_metal"})
        made.Set(Data::Collection::GetObject<Data::Item>(id), 1250);
    auto gain = std::make_shared<Logic::LaborGain>();
    // 460 minutes are 7 hours and 40 minutes, counted from the start that a new gain has.
    gain->End = gain->Start + TimeSpan::FromMinutes(460);
    gain->Add(made);
    LaborTrackerView::Show(gain, {});
}

static void RegisterWhileAway()
{
    Pool::Named("views").Register("LaborGainItem", &BuildGainItem);
}

extern const Exhibit WhileAway{.Register = &RegisterWhileAway, .AddTo = &AddLaborTracker, .Pages = {{"LaborGainItem", &ShowLaborTracker}}};

}
