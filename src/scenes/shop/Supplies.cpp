#include "content/records/recipes/ShopItem.h"
#include "engine/core/Pool.h"
#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "scenes/Subjects.h"
#include "scenes/shop/ShopPieces.h"
#include "scenes/templates/Pieces.h"
#include "shop/tiles/GemShopItemView.h"
#include "shop/tiles/PartShopItemView.h"
#include "shop/tiles/ResourceShopItemView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static Image* AddGround(Node& node)
{
    Node& ground = Piece(node, "card", {}, {});
    ground.Stretch();
    return ground.Get<Image>();
}

// A line of words across the tile, so far above its middle.
static Label* AddLine(Node& node, float above, Rgba color = Ink)
{
    Label& line = Words(node, "", {}, {}, color);
    line.Object->SetAnchors({0, 0.5f}, {1, 0.5f});
    line.Object->SetPosition({0, above});
    line.Object->SetSizeDelta({-16, 16});
    return &line;
}

static Node* AddMedal(Node& node, float above)
{
    Node& medal = Picture(node, "medal");
    medal.SetAnchors({1, 0.5f}, {1, 0.5f});
    medal.SetPosition({-24, above});
    return &medal;
}

// ---- Gems ----

static GemShopItemView& AddGems(Node& node, Vec2 icon)
{
    GemShopItemView& view = node.Add<GemShopItemView>();
    view.ground = AddGround(node);
    view.icon = Picture(node, "gems_handful", icon).Get<Image>();
    view.button = &ShopPieces::AddBuyButton(node, "get", "card", 27);
    view.button->Object->SetSize({100, 27});
    view.button->Clicked.Add(&view, &GemShopItemView::OnBuyClick);
    view.priceText = &ShopPieces::AddStamps(*view.button);
    return view;
}

static void BuildGemShopItem(Node& node)
{
    node.SetSize({167, 130});
    GemShopItemView& view = AddGems(node, {0, 14});
    view.titleText = AddLine(node, 50);
    view.resourceText = AddLine(node, -17, Claret);
    view.bestValue = AddMedal(node, 20);
    view.button->Object->SetPosition({0, -42});
}

// The largest parcel has a row of its own.
static void BuildWideGemShopItem(Node& node)
{
    node.SetSize({336, 90});
    GemShopItemView& view = AddGems(node, {});
    view.icon->Object->SetAnchors({0, 0.5f}, {0, 0.5f});
    view.icon->Object->SetPosition({40, 2});
    view.button->Object->SetAnchors({1, 0.5f}, {1, 0.5f});
    view.button->Object->SetPosition({-62, 0});
    view.titleText = AddLine(node, 12);
    view.resourceText = AddLine(node, -10, Claret);
    for (Label* line : {view.titleText, view.resourceText})
    {
        line->Alignment = Align::Left;
        line->Object->SetPosition({-22, line->Object->Position().Y}); // between icon and button
        line->Object->SetSizeDelta({-188, 16});
    }
    view.bestValue = AddMedal(node, 0);
}

// ---- Supplies ----

static void BuildResourceShopItem(Node& node)
{
    node.SetSize({167, 174});
    ResourceShopItemView& view = node.Add<ResourceShopItemView>();
    view.ground = AddGround(node);
    view.titleText = AddLine(node, 73);
    view.icon = Picture(node, "store_food", {0, 35}).Get<Image>();
    view.bestValue = AddMedal(node, 46);

    Node& room = Bar(node, {}, {0, 14});
    Node& bar = *room.Parent();
    bar.SetAnchors({0, 0.5f}, {1, 0.5f});
    bar.SetPosition({0, -7});
    bar.SetSizeDelta({-40, 14});
    view.storeImage = &Fill(room, "general_bar_yellow");
    constexpr int Full = 46025;
    view.fullText = &Words(bar, Full, {}, {60, 12}, Ink, 9);

    view.resourceText = AddLine(node, -29, Fern);
    view.button = &ShopPieces::AddBuyButton(node, "buy", "button_gem", 30);
    view.button->Object->SetAnchors({0, 0.5f}, {1, 0.5f});
    view.button->Object->SetPosition({0, -59});
    view.button->Object->SetSizeDelta({-40, 30});
    Heard(*view.button).Clicked.Add(&view, &ResourceShopItemView::OnBuyClick);
    view.priceText = &ShopPieces::AddPrice(*view.button);
}

// ---- Parts ----

static void BuildPartShopItem(Node& node)
{
    node.SetSize({90, 90});
    AddGround(node);
    PartShopItemView& view = node.Add<PartShopItemView>();
    view.icon = Picture(node, "icons_question", {0, 8}).Get<Image>();
    view.priceText = AddLine(node, -30);
}

static void ShowParts(Node& screen)
{
    constexpr const char* Parts[] = {"part_shop_item_lens", "part_shop_item_bell"};
    for (float x = -47; const char* part : Parts)
    {
        auto* tile = Pool::Named("views").Spawn<PartShopItemView>("PartShopItem", &screen);
        tile->Object->SetPosition({std::exchange(x, -x), 0});
        tile->Init();
        tile->SetModel(ShopManager::Get(part));
    }
}

static void RegisterSupplies()
{
    Pool& views = Pool::Named("views");
    views.Register("GemShopItem", &BuildGemShopItem);
    views.Register("WideGemShopItem", &BuildWideGemShopItem);
    views.Register("ResourceShopItem", &BuildResourceShopItem);
    views.Register("PartShopItem", &BuildPartShopItem);
}

extern const Exhibit Supplies{
    .Register = &RegisterSupplies,
    .Pages = {
        {"GemShopItem WideGemShopItem", [](Node& screen) { ShopPieces::ShowShop(screen, Data::ShopItemType::Gem); }},
        {"ResourceShopItem", [](Node& screen) { ShopPieces::ShowShop(screen, Data::ShopItemType::Resource); }},
        {"PartShopItem", &ShowParts},
    }};

}
