#include "content/language/Localization.h"
#include "content/language/Texts.h"
#include "content/records/Assignment.h"
#include "content/records/game/CookBook.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/store/Collection.h"
#include "engine/draw/pictures/Sprites.h"
#include "island/build/LocationPartsView.h"
#include "rules/work/Hourglass.h"
#include "scenes/Subjects.h"
#include "scenes/gallery/Again.h"
#include "scenes/templates/Pieces.h"
#include "scenes/templates/Stats.h"
#include "ui/stats/AmountStatView.h"
#include "ui/stats/ConfirmStatView.h"
#include "ui/stats/ItemStatViews.h"
#include "ui/stats/ModifierStatViews.h"
#include "ui/stats/PeopleStatView.h"
#include "ui/stats/PersonSlotStatView.h"
#include "ui/stats/RushStatView.h"
#include "ui/stats/Stats.h"
#include "ui/stats/TimeStatView.h"
#include "ui/stats/TrackerStatView.h"
#include "ui/widgets/PartsListView.h"

#include <deque>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;

template<class Fill> static void ShowOnCard(Node& screen, float x, float width, Fill fill)
{
    static std::deque<Stats> shown;
    Node& card = Pieces::Piece(screen, "card", {x, 0}, {width + 14, 200});
    fill(shown.emplace_back(&AddStats(card, {0, 92}, width)));
}

// A narrow card, as at the side of the screen, and a wide one.
template<class Fill> static void ShowOnCards(Node& screen, Fill fill)
{
    ShowOnCard(screen, -80, 59, fill);
    ShowOnCard(screen, 50, 110, fill);
}

static void ShowAmounts(Node& screen)
{
    static Data::Amount some, all, endless;
    some.Max = all.Max = all.RawCurrent = 30;
    some.RawCurrent = 12;
    endless.Unlimited = true;
    ShowOnCards(screen,
                [](Stats& stats)
                {
                    for (const char* bar : {"general_bar_yellow", "general_bar_green"})
                        for (const Data::Amount* amount : {&some, &all, &endless})
                        {
                            auto* view = stats.Add<AmountStatView>();
                            view->useDoneWhenFull = true;
                            view->SetFullSprite(Sprites::Get(bar));
                            view->SetAmount(amount);
                            view->SetFutureAmount(8);
                        }
                });
}

static void ShowTimes(Node& screen)
{
    ShowOnCards(screen,
                [](Stats& stats)
                {
                    for (double left : {26.0, 59 * 60.0, 26 * 3600.0})
                        stats.Add<TimeStatView>()->SetTime(TimeSpan::FromSeconds(left), TimeSpan::FromSeconds(left * 1.6), left > 100);
                    for (float gems : {0.f, -12.f, -1200.f})
                    {
                        auto* rush = stats.Add<RushStatView>();
                        Data::ItemModifier price;
                        price.Current = gems;
                        rush->Offer(nullptr, [price] { return price; }, {}, gems == -12 ? Data::RushType::Half : Data::RushType::Default);
                        rush->Show();
                    }
                });
}

static void ShowCosts(Node& screen)
{
    static Data::ItemAmount wood, food;
    wood.Item = Collection::GetObject<Data::Item>("resource_wood");
    wood.Max = wood.RawCurrent = 5;
    food.Item = Collection::GetObject<Data::Item>("resource_food");
    food.Max = food.RawCurrent = 1200;
    static Data::EnergyModifier energy;
    energy.Current = -5;
    static Data::HealthModifier health;
    health.Current = -12;
    static Data::SkillModifier skill;
    skill.Type = Data::SkillType::Forage;
    skill.Current = 2;
    static Data::ItemModifier production;
    production.Item = wood.Item;
    production.Current = 1500;
    ShowOnCards(screen,
                [](Stats& stats)
                {
                    stats.Add<CostTitleStatView>();
                    for (Data::ItemAmount* line : {&wood, &food})
                        stats.Add<ItemAmountStatView>()->SetItemAmount(line, Logic::ResourceChangeType::Cost);
                    stats.Add<EnergyModifierStatView>()->SetEnergyModifier(&energy);
                    stats.Add<HealthModifierStatView>()->SetHealthModifier(&health);
                    stats.Add<SpacerStatView>()->SetSpace(4);
                    stats.Add<GainTitleStatView>();
                    stats.Add<ItemAmountStatView>()->SetItemAmount(&wood, Logic::ResourceChangeType::Gain);
                    stats.Add<SkillModifierStatView>()->SetSkillModifier(&skill);
                    stats.Add<LaborProductionStatView>()->SetItemModifier(production);
                    stats.Add<ItemModifierStatView>()->SetItemModifier(production);
                });
}

// Prices of which the player has one item, and lacks another; what is paid isn't seen any more. What is missing shakes.
static void ShowPrices(Node& screen)
{
    static Data::ItemAmount wood, stone, paid;
    for (auto [amount, id, stock] :
         {std::tuple{&wood, "resource_wood", 30.f}, {&stone, "resource_stone", 4.f}, {&paid, "resource_food", 0.f}})
    {
        amount->Item = Collection::GetObject<Data::Item>(id);
        amount->Item->Amount->RawCurrent = stock;
        amount->Max = 12;
    }
    paid.RawCurrent = 12;
    ShowOnCards(screen,
                [&screen](Stats& stats)
                {
                    auto add = [&](ResourceCostView* row, const Data::ItemAmount& amount)
                    {
                        row->SetItemAmount(&amount);
                        screen.Add<Again>(1.5f, [row] { row->Highlight(); });
                    };
                    for (const Data::ItemAmount* amount : {&wood, &paid, &stone})
                    {
                        add(stats.Add<ResourceCostView>(), *amount);
                        add(stats.Add<ResourceCostViewSmall>(), *amount);
                    }
                });
}

// The seats of workers who came at different times, a free one, and that of a worker who can't be called back.
static void ShowSlots(Node& screen)
{
    Data::Assignment* work = New<Data::Assignment>();
    for (auto [id, hours] : {std::pair{"person_adam", 2}, {"person_teddy", 7}, {"person_maud", 0}})
    {
        Data::Person* person = work->People.Add(Collection::GetObject<Data::Person>(id));
        person->Assignment = work;
        work->TimeStamps.Add(person, Data::Hourglass::ProjectedNow() - TimeSpan::FromHours(hours));
    }
    ShowOnCards(screen,
                [work](Stats& stats)
                {
                    auto add = [&](Data::Person* person)
                    {
                        auto* slot = stats.Add<PersonSlotStatView>();
                        slot->UseTime = true;
                        slot->ShowTime = stats.Count() == 2;
                        slot->SetModel(person);
                        return slot;
                    };
                    for (Data::Person* person : work->People) add(person);
                    add(nullptr);
                    add(work->People[0])->SetInteractable(false);
                    for (bool can : {true, false})
                    {
                        auto* confirm = stats.Add<ConfirmStatView>();
                        confirm->SetText(Localization::Get(Texts::Work));
                        confirm->SetInteractable(can);
                    }
                });
    for (Data::Person* person : work->People) person->Assignment = nullptr;
    AddPeopleCounter(screen, {-20, 114}).SetText(3, PeopleStatType::Person);
    AddPeopleCounter(screen, {20, 114}).SetText(2, PeopleStatType::Bird);
}

// All that a building may ask for: what is missing, what is there, what was brought already, and several of one.
static void ShowParts(Node& screen)
{
    static Data::ItemAmount sailcloth, lens, clockwork, bells;
    static const List<Data::ItemAmount*> various{&sailcloth, &lens, &clockwork}, many{&bells};
    for (auto [amount, id, needed, brought, stock] : {
             std::tuple{&sailcloth, "part_sailcloth", 1.f, 0.f, 0.f},
             std::tuple{&lens, "part_lens", 1.f, 0.f, 2.f},
             std::tuple{&clockwork, "part_clockwork", 1.f, 1.f, 1.f},
             std::tuple{&bells, "part_bell", 5.f, 0.f, 3.f},
         })
    {
        amount->Item = Collection::GetObject<Data::Item>(id);
        amount->Item->Amount->RawCurrent = stock;
        amount->Max = needed;
        amount->RawCurrent = brought;
    }
    for (float y = 40; const auto* parts : {&various, &many})
    {
        Node& card = Pieces::Piece(screen, "card", {0, y}, {112, 40});
        LocationPartsView& view = AddParts(card, {0, 0});
        view.canShowCost = view.canShowPopups = true;
        view.SetParts(parts);
        y -= 50;
    }
    for (const Data::ItemAmount* amount : {&lens, &clockwork, &bells}) Logic::LockExtension::Unlock(amount->Item);
    AddPartsList(screen, {0, -60}).Load();
}

extern const Exhibit StatPages{
    .Pages = {
        {"AmountStatView", &ShowAmounts},
        {"TimeStatView RushStatView", &ShowTimes},
        {"ItemAmountStatView EnergyModifierStatView HealthModifierStatView SkillModifierStatView LaborProductionStatView "
         "CostTitleStatView GainTitleStatView SpacerStatView ItemModifierStatView",
         &ShowCosts},
        {"ResourceCostView ResourceCostViewSmall", &ShowPrices},
        {"PartView", &ShowParts},
        {"PersonSlotStatView ConfirmStatView", &ShowSlots},
        {"TrackerStatView",
         [](Node& screen)
         {
             Node& card = Pieces::Piece(screen, "card", {}, {70, 140});
             Pool::Named("stats").Spawn<TrackerStatView>("TrackerStatView", &card)->UpdateTrack(0.333f);
         }},
    }};

}
