#include "engine/draw/clips/ClipPlayer.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Dialogs.h"
#include "shop/packs/CardPackAnimation.h"
#include "shop/packs/CardPackView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static constexpr Vec2 CardSize{70, 108};

// It trembles, jumps open, and makes room for what was in it.
static void MakeClip()
{
    constexpr float High = 54, Low = -62; // between the cards and the button
    Clip::Make("card pack", 1.5f)
        .Picture("", {{0, "card_pack"}, {0.6f, "card_pack_open"}})
        .Place("", {{0, {0, High}},
                    {0.1f, {-3, High}},
                    {0.2f, {3, High}},
                    {0.3f, {-4, High}},
                    {0.4f, {4, High}},
                    {0.5f, {0, High}},
                    {0.6f, {0, High + 10}, Ease::OutQuad},
                    {0.75f, {0, High}, Ease::InQuad},
                    {1.1f, {0, High}},
                    {1.4f, {0, Low}, Ease::InOutQuad}});
}

static void AddCard(CardPackAnimation& cards, Vec2 place)
{
    Node& card = Piece(*cards.Object, "card", place, CardSize);
    Node& view = Piece(card, "well", {0, 10}, CardSize - Vec2{6, 30});
    cards.images.push_back(Picture(view, "bird_kiwi").Get<Image>());
    Node& corner = Picture(card, "rivet_common_big", CardSize / 2 - Vec2{6, 6});
    cards.corners.push_back(corner.Get<Image>());
    cards.names.push_back(&Words(card, "", {0, -41}, {CardSize.X - 8, 14}));
}

static void AddCardPack(DialogCanvas& canvas)
{
    constexpr int ThreeCards = 42806, BirdsMostly = 42807, TakeThemAlong = 30785;
    MakeClip();
    CardPackView& view = AddWindow<CardPackView>(canvas, "card pack", ThreeCards, 256);
    Node& body = Body(view);
    view.buyContainer = &body.AddChild("for sale");
    for (int place : {-1, 1, 0})
    {
        const Vec2 back = CardSize - Vec2{6, 6};
        Node& card = Piece(*view.buyContainer, "card", {float(place) * 58, place ? 58.0f : 68.0f}, CardSize);
        Picture(Piece(card, "well", {}, back), "icons_question", {0, 16});
    }
    Picture(*view.buyContainer, "card_pack", {0, 22});
    Words(*view.buyContainer, BirdsMostly, {0, -50}, {200, 44}, Claret);

    view.packContainer = &body.AddChild("opened");
    view.envelope = &Picture(*view.packContainer, "card_pack").Add<ClipPlayer>();
    view.panel = &view.packContainer->AddChild("cards");
    view.panel->SetPosition({0, 36});
    view.cards = &view.panel->Add<CardPackAnimation>();
    for (int place : {-1, 0, 1}) AddCard(*view.cards, {float(place) * (CardSize.X + 6), 0});
    view.cards->rarities = {Sprites::Get("rivet_common_big"), Sprites::Get("rivet_rare_big"), Sprites::Get("rivet_epic_big")};
    view.cards->spritePigeon = Sprites::Get("bird_pigeon");
    view.cards->spriteKiwi = Sprites::Get("bird_kiwi");
    view.cards->spriteWoodpecker = Sprites::Get("bird_woodp");
    view.cards->spriteRooster = Sprites::Get("bird_cock");
    view.cards->spriteEssence = Sprites::Get("essence_flask");

    view.buyButton = &Key(body, "buy", 0, {0, -124}, {150, 38}, "button_gem");
    view.buyButton->Clicked.Add(&view, &PackView::OnBuyClick);
    view.buyText = view.buyButton->Object->GetBelow<Label>();
    view.okButton = &Key(body, "take", TakeThemAlong, {0, -124}, {150, 38});
    CloseWith(*view.okButton, view);
}

static void ShowPack(Node&)
{
    CardPackView::instance->Show();
}

static void ShowCards(Node&)
{
    using enum Data::RarityType;
    using enum Data::SkillType;
    CardPackView& view = *CardPackView::instance;
    view.Show();
    view.buyContainer->SetActive(false);
    view.packContainer->SetActive(true);
    view.panel->SetActive(true);
    view.cards->SetReward(std::vector<Logic::CardInfo>{
        {Epic, Logic::CardType::Bird, Fight}, {Common, Logic::CardType::Essence, Build}, {Rare, Logic::CardType::Bird, Explore}});
}

extern const Exhibit CardPack{.AddTo = &AddCardPack, .Pages = {{"CardPackView", &ShowPack}, {"CardPackView opened", &ShowCards}}};

}
