#include "content/language/Localization.h"
#include "engine/core/Pool.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Pieces.h"
#include "scenes/templates/Widgets.h"
#include "shop/PeopleButton.h"
#include "shop/ResourceListView.h"
#include "tutorial/TutorialMessageItem.h"
#include "ui/views/BasicGridView.h"
#include "ui/views/Tag.h"
#include "ui/widgets/ButtonToggle.h"
#include "ui/widgets/CounterView.h"
#include "ui/widgets/EssenceItemView.h"
#include "ui/widgets/IconView.h"

namespace ThornwakeIsland
{

using Engine::Node;

static void ShowSwitches(Node& screen)
{
    for (bool isOn : {true, false})
    {
        float y = isOn ? 0.f : -40.f;
        ButtonToggle& sound = AddSwitch(screen, "sound", {-64, y}, {116, 30});
        sound.SetText(Localization::Get(101), Localization::Get(102));
        sound.Set(isOn);
        ButtonToggle& notes = AddSwitch(screen, "notifications", {64, y}, {116, 30});
        notes.SetText(Localization::Get(693), Localization::Get(694));
        notes.Set(isOn);
    }
}

static void ShowTutorialMessages(Node& screen)
{
    float y = 150;
    for (int id : {30700, 30701, 30704})
    {
        auto* message = Engine::Pool::Named("views").Spawn<TutorialMessageItem>("TutorialMessageItem", &screen);
        message->SetText(Localization::Get(id));
        message->Object->SetPosition({0, y -= 80});
    }
}

static void ShowButtons(Node& screen)
{
    float x = -40;
    for (int count : {1, 12, 120})
    {
        CounterView& badge = AddCounter(*AddPeopleButton(screen, {x, 60}).Object);
        badge.UpdateCount(&badge, count);
        x += 40;
    }
}

static void ShowEssence(Node& screen)
{
    static Data::ItemModifier essence;
    essence.Current = 150;
    float x = -80;
    for (Data::RarityType rarity : {Data::RarityType::Common, Data::RarityType::Rare, Data::RarityType::Epic})
    {
        auto* card = Engine::Pool::Named("views").Spawn<EssenceItemView>("EssenceItemView", &screen);
        card->SetRarity(rarity);
        card->SetModel(&essence);
        card->Object->SetPosition({x, 0});
        x += 80;
    }
}

// As many as there are, they share the width.
static void ShowGrids(Node& screen)
{
    class IconGrid : public BasicGridView<IconView>
    {
    public:
        void Refresh() override
        {
            BasicGridView::Refresh();
            for (IconView* icon : items) icon->SetSprite(Engine::Sprites::Get("resource_food"));
        }
    };
    constexpr float Width = 200, Cell = 24;
    float y = 90;
    for (int count : {1, 7, 8, 12, 20})
    {
        Node& ground = Pieces::Piece(screen, "card", {0, y}, {Width + 12, Cell + 12});
        Node& row = ground.AddChild("row");
        row.SetSize({Width, Cell});
        IconGrid& grid = row.Add<IconGrid>();
        grid.itemName = "IconBoxView";
        grid.gridLayout = &row.Add<Engine::GridLayout>();
        grid.gridLayout->CellSize = {Cell, Cell};
        grid.gridLayout->Columns = count;
        grid.calculateSpacing = true;
        grid.totalItems = count;
        grid.Refresh();
        y -= 44;
    }
}

static void ShowTags(Node& screen)
{
    struct Sample
    {
        const char* Template;
        GroupOrientation Side;
        Engine::Vec2 Place;
        const char* Text = "";
        bool Pulses = true;
    };
    for (const Sample& sample : {
             Sample{"TagNormal", GroupOrientation::Bottom, {0, 60}},
             Sample{"TagNormal", GroupOrientation::Top, {0, -60}},
             Sample{"TagHunt", GroupOrientation::Left, {-90, 0}, "3"},
             Sample{"TagPirates", GroupOrientation::Right, {90, 0}},
             Sample{"TagNormal", GroupOrientation::Bottom, {0, 150}, "", false},
         })
    {
        Node& card = Pieces::Piece(screen, "card", sample.Place, {52, 52});
        Tag* tag = Engine::Pool::Named("views").Spawn<Tag>(sample.Template, &card);
        tag->Init();
        tag->SetSize(card);
        tag->SetOrientation(sample.Side);
        tag->SetPadding(12, 22);
        tag->SetText(sample.Text);
        tag->SetAnimate(sample.Pulses);
    }
}

static void ShowResources(Node& screen)
{
    ResourceListView* bar = nullptr;
    screen.AddChild("hud",
                    [&](Node& hud)
                    {
                        hud.Stretch();
                        bar = &AddResourceBar(hud);
                    });
    for (auto* resource : Data::Collection::GetGroup<Data::Resource>("resource"))
    {
        if (Logic::LockExtension::IsLocked(resource)) Logic::LockExtension::Unlock(resource);
        resource->Amount->RawCurrent = resource->Amount->Max = 1250;
    }
    Data::Collection::GetObject<Data::Resource>("resource_wood")->Amount->Max = 4000;
    bar->Init();
    bar->Load();
}

extern const Exhibit WidgetPages{.Pages = {
                                     {"ResourceView", &ShowResources},
                                     {"ButtonToggle", &ShowSwitches},
                                     {"PeopleButton CounterView", &ShowButtons},
                                     {"EssenceItemView", &ShowEssence},
                                     {"BasicGridView", &ShowGrids},
                                     {"TagNormal TagHunt TagPirates", &ShowTags},
                                     {"TutorialMessageItem", &ShowTutorialMessages},
                                 }};

}
