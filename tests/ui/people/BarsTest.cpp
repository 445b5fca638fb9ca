#include "content/records/Amount.h"
#include "engine/core/Pool.h"
#include "engine/core/Stage.h"
#include "engine/draw/Image.h"
#include "engine/draw/clips/Clip.h"
#include "engine/draw/clips/ClipPlayer.h"
#include "engine/letters/Label.h"
#include "scenes/Subjects.h"
#include "scenes/templates/People.h"
#include "ui/people/EnergyView.h"
#include "ui/people/SkillView.h"

#include <gtest/gtest.h>

namespace ThornwakeIsland
{

using namespace Engine;

// The bars of a person's card.
class Bars : public testing::Test
{
protected:
    Bars()
    {
        RegisterTemplates();
        Node& card = stage.Add("card", [](Node&) {});
        energy = Pool::Named("stats").Spawn<EnergyView>("EnergyView", &card);
        skill = Pool::Named("stats").Spawn<SkillView>("SkillView", &card);
        energy->Init();
        skill->Init();
    }

    static float End(const Image* bar) { return bar->Object->AnchorMax().X; }

    Stage stage;
    EnergyView* energy = nullptr;
    SkillView* skill = nullptr;
};

TEST_F(Bars, TellWholeEnergy)
{
    for (auto [current, max, text] :
         {std::tuple{53.f, 100.f, "53"}, {1.f, 110.f, "1"}, {29.f, 30.f, "29"}, {7.9f, 10.f, "7"}, {0.f, 0.f, "0"}})
    {
        Data::Energy amount;
        amount.RawCurrent = current;
        amount.Max = max;
        energy->SetEnergy(&amount, true);
        stage.Step();
        EXPECT_EQ(energy->statText->Plain(), text) << current << " of " << max;
    }
}

TEST_F(Bars, LetEnergyRunAfterItsValue)
{
    int arrivals = 0;
    energy->OnSnap.Add(energy, [&] { ++arrivals; });
    Data::Energy amount;
    amount.RawCurrent = 20;
    amount.Max = 100;
    energy->SetEnergy(&amount, true);
    energy->SetEnergyTransition({.Current = 60, .Max = 100}, {.Current = 20, .Max = 100});
    stage.Run(0.2);
    EXPECT_EQ(energy->statText->Plain(), "60");
    EXPECT_LT(End(energy->fullImage), 0.21f) << "where it will end";
    energy->SetEnergy(&amount, true); // has to wait
    stage.Run(1);
    EXPECT_GT(End(energy->energyDifImage), 0.21f);
    EXPECT_EQ(arrivals, 0);
    stage.Run(0.7);
    EXPECT_EQ(energy->statText->Plain(), "20");
    EXPECT_EQ(arrivals, 1);

    amount.RawCurrent = 24; // a small step is a quick one
    energy->SetEnergy(&amount, false);
    stage.Run(0.9);
    EXPECT_EQ(energy->statText->Plain(), "24");
    EXPECT_EQ(arrivals, 2);
}

TEST_F(Bars, ShowOldEnergyUntilAClipLetsThemRun)
{
    Clip::Make("the kettle boils", 1).Call(0.5f, [](Node& bar) { bar.Get<EnergyView>()->EnergyChanged(); });
    Data::Energy amount;
    amount.RawCurrent = 80;
    amount.Max = 100;
    energy->SetEnergy(&amount, true);
    energy->SetOldEnergy({.Current = 20, .Max = 100});
    stage.Run(3);
    EXPECT_EQ(energy->statText->Plain(), "20");
    energy->Object->Add<ClipPlayer>().Play("the kettle boils");
    stage.Run(3);
    EXPECT_EQ(energy->statText->Plain(), "80");
}

TEST_F(Bars, ShowWhatSkillsWouldBecome)
{
    struct Preview
    {
        float Skill, More, Less;
        const char* Text;
        float Full, Behind; // where the bars end
    };
    for (const Preview& c : {
             Preview{5, 2, 0, "7", 0.5f, 0.7f},
             Preview{5, 0, 2, "3", 0.3f, 0.5f},
             Preview{5, 3, 3, "5", 0.5f, 0.5f},
             Preview{9, 3, 0, "10+", 0.9f, 1}, // more than counts
             Preview{10, 3, 0, "10", 1, 1},    // nothing to gain
             Preview{2, 0, 5, "0", 0, 0.2f},
             Preview{0, 0, 0, "0", 0, 0},
         })
    {
        Data::Skill amount;
        amount.Type = Data::SkillType::Forage;
        amount.RawCurrent = c.Skill;
        amount.Max = 10;
        skill->SetSkill(&amount);
        skill->SetFutureAmount(0, 0, true);
        skill->SetFutureAmount(0, 1, false); // another place, a moment before
        stage.Run(0.5);
        skill->SetFutureAmount(c.More, c.Less, false);
        stage.Run(0.5);
        EXPECT_EQ(skill->statText->Plain(), c.Text) << c.Skill;
        EXPECT_NEAR(End(skill->fullImage), c.Full, 0.03) << c.Skill << " + " << c.More << " - " << c.Less;
        EXPECT_NEAR(End(skill->energyDifImage), c.Behind, 0.03) << c.Skill << " + " << c.More << " - " << c.Less;
    }
}

TEST_F(Bars, SayHowFarASkillLiesAboveWhatCounts)
{
    Data::Skill amount;
    amount.Type = Data::SkillType::Build;
    amount.RawCurrent = 12;
    amount.Max = 10;
    skill->SetSkill(&amount);
    EXPECT_EQ(skill->statText->Plain(), "10+");
    skill->showRawInstead = true;
    skill->Refresh();
    EXPECT_EQ(skill->statText->Plain(), "12+");
}

}
