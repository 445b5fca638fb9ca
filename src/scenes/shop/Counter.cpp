#include "scenes/Subjects.h"
#include "scenes/templates/Dialogs.h"
#include "shop/store/StampBook.h"
#include "shop/store/StampSheet.h"
#include "ui/text/Localize.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static void AddCounter(DialogCanvas& canvas)
{
    constexpr int Title = 42820, StampIt = 42824, NotNow = 42825;
    Node& node = canvas.Object->AddChild("counter"); // above all windows
    node.Stretch();
    node.Add<Image>().Color = {0, 0, 0, 0.45f};
    StampSheet& sheet = node.Add<StampSheet>();

    Node& window = node.AddChild("window");
    window.SetAnchors({0.5f, 0}, {0.5f, 0});
    window.SetPivot({0.5f, 0});
    window.SetPosition({0, 12});
    window.SetSize({264, 256});
    FillPanel(window, Title).Object->SetActive(false); // it wants an answer
    sheet.window = &window;

    Node& body = *window.Find("body");
    sheet.picture = Picture(body, "gems_sack", {-72, 76}).Get<Image>();
    sheet.contents = &Words(body, "", {-72, 42}, {110, 16}, Claret);
    Picture(body, "arrow_left", {0, 76});
    Picture(body, "postcard_stamp", {72, 76});
    sheet.price = &Words(body, "", {72, 42}, {110, 16}, Claret);
    sheet.words = &Words(body, "", {0, 12}, {228, 34});

    Button& yes = Key(body, "stamp it", StampIt, {0, -28}, {228, 36});
    yes.Clicked.Add(&sheet, &StampSheet::OnYesClick);
    Button& no = Key(body, "not now", NotNow, {0, -68}, {228, 30}, "card");
    no.Clicked.Add(&sheet, &StampSheet::OnNoClick);
    Button& alone = Key(body, "not now, then", NotNow, {0, -44}, {228, 36});
    alone.Clicked.Add(&sheet, &StampSheet::OnNoClick);
    sheet.yes = yes.Object;
    sheet.no = no.Object;
    sheet.alone = alone.Object;
    sheet.album = Words(body, 0, {0, -102}, {228, 24}, Claret, 9).Object->Get<Localize>();
}

static void ShowParcel(Node&)
{
    StampSheet::instance->Show({.Id = "gems.third", .Price = "", .Currency = "", .Stamps = 5}, 6, [](bool) {});
}

static void ShowTooDear(Node&)
{
    StampSheet::instance->Show({.Id = "valuepack.first", .Price = "", .Currency = "", .Stamps = 16}, 6, [](bool) {});
}

static void ShowFullAlbum(Node&)
{
    StampSheet::instance->Show({.Id = "gems.third", .Price = "", .Currency = "", .Stamps = 5}, StampBook::Most, [](bool) {});
}

extern const Exhibit Counter{
    .AddTo = &AddCounter,
    .Pages = {{"StampSheet", &ShowParcel}, {"StampSheet few stamps", &ShowTooDear}, {"StampSheet full album", &ShowFullAlbum}}};

}
