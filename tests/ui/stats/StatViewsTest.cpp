#include "content/records/Assignment.h"
#include "content/records/DescriptionInfo.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "engine/letters/Label.h"
#include "island/build/LocationPartsView.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/work/Hourglass.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Stats.h"
#include "support/Island.h"
#include "ui/stats/AmountStatView.h"
#include "ui/stats/ItemStatViews.h"
#include "ui/stats/ModifierStatViews.h"
#include "ui/stats/PersonSlotStatView.h"
#include "ui/stats/Stats.h"
#include "ui/stats/TimeStatView.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace ThornwakeIsland
{

class StatViews : public Island
{
protected:
    StatViews()
    {
        RegisterTemplates();
        Start(Compile("<part id='bell'><amount max='99'/></part><part id='lens'><amount max='99'/></part><person id='adam'/>"));
        Node& card = stage.Add("card", [](Node&) {});
        stats = std::make_unique<Stats>(&AddStats(card, {}, 60));
        parts = &AddParts(card, {0, 100});
    }

    Stage stage;
    std::unique_ptr<Stats> stats;
    LocationPartsView* parts = nullptr;
};

TEST_F(StatViews, AreHandedOutAgainWithoutWhatTheyShowed)
{
    auto* first = stats->Add<AmountStatView>();
    auto* second = stats->Add<AmountStatView>();
    EXPECT_EQ(stats->Get<AmountStatView>(), second);
    EXPECT_EQ(stats->Get<TimeStatView>(0), nullptr);
    EXPECT_EQ(stats->Get<AmountStatView>(2), nullptr);

    Data::Amount amount;
    amount.Max = amount.RawCurrent = 10;
    first->useDoneWhenFull = first->showMax = true;
    first->SetAmount(&amount);
    first->SetFutureAmount(5);
    EXPECT_EQ(first->statText->Plain(), "0/0");
    stage.Run(0.6);
    EXPECT_EQ(first->statText->Plain(), "DONE");

    stats->Clear();
    EXPECT_EQ(stats->Count(), 0);
    for (int i = 0; i < 2; ++i) stats->Add<AmountStatView>()->SetAmount(&amount);
    stage.Run(0.1);
    EXPECT_EQ(first->hintBarImage->Object->AnchorMax().X, 0);
    stage.Run(0.5);
    EXPECT_EQ(first->statText->Plain(), "10/10");
}

TEST_F(StatViews, TimesRunDownInASecondWhenSomebodyPays)
{
    auto* time = stats->Add<TimeStatView>();
    int ends = 0;
    time->RushEnd.Add(time, [&] { ++ends; });
    time->SetTime({}, TimeSpan::FromHours(2), false); // not begun
    EXPECT_EQ(time->statText->Plain(), "2h 0m");

    time->SetTime(TimeSpan::FromHours(1), TimeSpan::FromHours(2), false);
    time->Rush();
    stage.Run(0.5);
    time->SetTime(TimeSpan::FromHours(1), TimeSpan::FromHours(2), false);
    EXPECT_NE(time->statText->Plain(), "1h 0m");
    stage.Run(0.6);
    EXPECT_EQ(time->statText->Plain(), "00:00");
    EXPECT_EQ(ends, 1);

    time->Rush();
    stats->Clear();
    EXPECT_EQ(ends, 2) << "whoever waits for the end isn't forgotten";
}

TEST_F(StatViews, PartsHaveASlotEachOrABar)
{
    auto need = [](const char* id, float count, float stock)
    {
        auto* line = New<Data::ItemAmount>();
        line->Item = Data::Collection::GetObject<Data::Item>(id);
        line->Item->Amount->RawCurrent = stock;
        line->Max = count;
        return line;
    };
    auto grounds = [&]
    {
        std::string shown;
        for (const LocationPartsView::Slot& slot : parts->slots)
        {
            const Sprite* ground = slot.Button->Object->Get<Image>()->Override;
            shown += ground == parts->noSprite ? '-' : ground == parts->shownSprite ? 's' : ground == parts->hiddenSprite ? 'h' : '?';
        }
        return shown;
    };
    parts->canShowCost = parts->canShowPopups = true;
    List<Data::ItemAmount*> some{need("bell", 1, 0), need("lens", 1, 1)}, many{need("lens", 3, 1)};
    parts->SetParts(&some);
    EXPECT_EQ(grounds(), "hs--");
    some[1]->RawCurrent = 1; // delivered
    parts->Refresh();
    EXPECT_EQ(grounds(), "h---");

    parts->SetParts(&many);
    EXPECT_FALSE(parts->partContainer->IsActive());
    EXPECT_EQ(parts->leftText->Plain() + parts->rightText->Plain(), "1/3");
    EXPECT_FLOAT_EQ(parts->bar->AnchorMax().X, 1 / 3.f);
    many[0]->RawCurrent = 3;
    many[0]->Item->Amount->RawCurrent = 0;
    parts->Refresh();
    EXPECT_EQ(parts->leftText->Plain() + parts->rightText->Plain(), "3/3") << "delivered";
    parts->canShowCost = false;
    parts->Refresh();
    EXPECT_EQ(parts->leftText->Plain() + parts->rightText->Plain(), "0/3") << "on the map three are still to be found";
    parts->canShowCost = true;

    parts->SetParts(nullptr);
    EXPECT_EQ(grounds(), "----");
}
TEST_F(StatViews, TellOnTheirGroundWhatIsGoodAndWhatIsMissing)
{
    auto row = [](const StatView* view)
    {
        const Sprite* ground = view->fullImage->Picture;
        return view->statText->Plain() + " " + (ground ? ground->Name : "") + (view->iconImage->Enabled() ? "" : ", no icon");
    };
    Data::ItemAmount bells;
    bells.Item = Data::Collection::GetObject<Data::Item>("bell");
    bells.Max = 5;
    auto* cost = stats->Add<ItemAmountStatView>();
    cost->SetItemAmount(&bells, Logic::ResourceChangeType::Cost);
    EXPECT_EQ(row(cost), "-5 plate_missing, no icon");
    bells.Item->Amount->RawCurrent = 5;
    cost->Refresh();
    EXPECT_EQ(row(cost), "-5 plate_have, no icon");
    bells.RawCurrent = 5;
    cost->SetItemAmount(&bells, Logic::ResourceChangeType::Gain);
    EXPECT_EQ(row(cost), "+5 plate_gain, no icon");

    Data::SkillModifier skill;
    skill.Max = -1500;
    auto* change = stats->Add<SkillModifierStatView>();
    change->SetSkillModifier(&skill);
    EXPECT_EQ(row(change), "-1.5K plate_missing, no icon");
    Data::EnergyModifier energy;
    auto* rest = stats->Add<EnergyModifierStatView>();
    rest->SetEnergyModifier(&energy);
    EXPECT_EQ(row(rest), "0 plate_gain");
}

TEST_F(StatViews, PricesLoseTheirRowsAsTheyArePaid)
{
    Data::ItemAmount bells;
    bells.Item = Data::Collection::GetObject<Data::Item>("bell");
    bells.Max = 5;
    auto* row = stats->Add<ResourceCostView>();
    auto shown = [&](float stock, float paid)
    {
        bells.Item->Amount->RawCurrent = stock;
        bells.RawCurrent = paid;
        row->SetItemAmount(&bells);
        row->Highlight();
        stage.Run(0.25);
        std::string text = row->Object->IsShown() ? row->statText->Plain() + " " + row->fullImage->Picture->Name : "";
        return text + (row->container->Scale().X > 1 ? " shaking" : "");
    };
    EXPECT_EQ(shown(5, 0), "+5 plate_gain");
    EXPECT_EQ(shown(4, 0), "-5 plate_missing shaking");
    stage.Run(0.5);
    EXPECT_EQ(shown(0, 5), "");
}

TEST_F(StatViews, SlotsShowWhatIsLeftOfSomebodysTime)
{
    auto* adam = Data::Collection::GetObject<Data::Person>("adam");
    auto* slot = stats->Add<PersonSlotStatView>();
    stage.Step();
    EXPECT_FALSE(stage.Sees("time"));

    Data::Assignment work;
    adam->Assignment = &work;
    auto passed = [&](double share)
    {
        TimeSpan whole = TimeSpan::FromSeconds(GlobalSettings::GetValue(GlobalSettings::LABOR_MAX_DURATION) * share);
        work.TimeStamps.Clear();
        work.TimeStamps.Add(adam, Data::Hourglass::ProjectedNow() - whole);
    };
    passed(0.25);
    adam->DescriptionInfo = New<Data::DescriptionInfo>();
    adam->DescriptionInfo->Title = "Adam";
    slot->UseTime = true;
    slot->SetModel(adam);
    EXPECT_EQ(slot->statText->Plain(), "ADAM");
    EXPECT_NEAR(slot->mask->AnchorMax().X, 0.75f, 0.01f);
    for (auto [name, shown] : {std::pair("Dorothea Wren", "DOROTHEA WREN"), {"Clementine Felt", "C. FELT"}}) // no word is cut
    {
        adam->DescriptionInfo->Title = name;
        slot->Refresh();
        EXPECT_EQ(slot->statText->Plain(), shown);
    }

    const Data::Person* called = nullptr;
    slot->onClick = [&](const Data::Person* person) { called = person; };
    stage.Run(0.1);
    stage.Tap(*slot->Object);
    EXPECT_EQ(called, adam) << "not only by the arrow at its left end";

    passed(1.1);
    slot->ShowTime = true;
    slot->Refresh();
    EXPECT_EQ(slot->statText->Plain(), "00:00");
    EXPECT_EQ(slot->mask->AnchorMax().X, 0);
    adam->Assignment = nullptr;
}

}
