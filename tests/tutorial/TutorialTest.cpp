#include "support/Playing.h"

#include "content/records/Amount.h"
#include "content/records/game/Tutorial.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/draw/Graphic.h"
#include "engine/input/Onlooker.h"
#include "rules/installation/Installation.h"
#include "rules/language/Gain.h"
#include "save/SaveLoad.h"
#include "shop/rewards/RewardButton.h"
#include "tutorial/DragParts.h"
#include "tutorial/TutorialView.h"

#include <gmock/gmock.h>

#include <array>

using namespace ThornwakeIsland;
using namespace Engine;
using Data::Collection;
using Data::Installation;

namespace
{

// Led games are played by scripts. Here are those that other versions have saved.
class SavedTutorials : public Playing
{
protected:
    ~SavedTutorials() override { TutorialView::IsOffered = false; }
};

}

TEST_F(SavedTutorials, GoOnAsFarAsThisVersionKnowsThem)
{
    constexpr int Over = 1000, Driftwood = 4;
    struct Case
    {
        int Stored, Runs;
        bool IsDriftwoodGone;
        const char* Warning;
    };
    for (const Case& c : {
             Case{-3, 0, false, ""},
             Case{Driftwood, Driftwood, false, ""},
             Case{Driftwood, Driftwood + 1, true, "there is no forage_driftwood"},
             Case{99, Over, false, "it has no step 99"},
             Case{Over, Over, false, ""},
         })
    {
        SCOPED_TRACE(testing::Message() << "step " << c.Stored);
        Start();
        AnswerStories();
        std::string warnings;
        Trackable listener;
        Log::Line.Add(&listener,
                      [&](Log::Level level, const std::string& line)
                      {
                          if (level == Log::Level::Warning) warnings += line;
                      });
        if (c.IsDriftwoodGone) Collection::RemoveObject(Collection::GetObject("forage_driftwood"));
        Collection::Tutorial()->Index = c.Stored;
        Collection::Tutorial()->Enabled = TutorialView::IsOffered = true;
        stage.Run(1);
        EXPECT_EQ(Collection::Tutorial()->Index, c.Runs);
        EXPECT_EQ(Collection::Tutorial()->Enabled, c.Runs != Over);
        EXPECT_THAT(warnings, testing::HasSubstr(c.Warning));
        EXPECT_EQ(warnings.empty(), !*c.Warning);
        TutorialView::IsOffered = false;
        Installation::SaveLoad().DeleteAll();
        Kill();
    }
}

TEST_F(SavedTutorials, ExploreUntilSomebodyHasSetOutOrFoundSomethingOrAll)
{
    Start();
    AnswerStories();
    ExploreTutorialPart start("explore_ridge", 0, true, false), progress("explore_ridge", 0, false, false),
        all("explore_ridge", 0, false, true);
    auto ended = [&] { return std::array{start.CheckEndCondition(), progress.CheckEndCondition(), all.CheckEndCondition()}; };
    EXPECT_EQ(ended(), (std::array{false, false, false}));
    Data::Amount& found = *Collection::GetObject<Data::Explore>("explore_ridge")->Discover->Amount;
    found.RawCurrent = 1;
    EXPECT_EQ(ended(), (std::array{false, true, false}));
    found.RawCurrent = 0;
    SetOut("explore_ridge");
    EXPECT_EQ(ended(), (std::array{true, false, false}));
    found.RawCurrent = found.Max;
    EXPECT_EQ(ended(), (std::array{true, true, true}));
}

TEST_F(SavedTutorials, GiveSomePartsTimeBeforeTheHandComes)
{
    Start();
    AnswerStories();
    TutorialView::instance->list = {[]
                                    {
                                        auto part = std::make_unique<DragPart>("explore_beach", 0);
                                        part->showDelay = 5;
                                        return part;
                                    }};
    Collection::Tutorial()->Enabled = TutorialView::IsOffered = true;
    Collection::Tutorial()->Index = 0;
    stage.Run(4);
    EXPECT_FALSE(stage.Sees("tutorial hand"));
    stage.Run(3);
    EXPECT_TRUE(stage.Sees("tutorial hand"));
}

// The package stands on the beach already, and a tap there is meant for the beach.
TEST_F(SavedTutorials, LetTapsThroughWhatTheyHide)
{
    Start();
    AnswerStories();
    Logic::Gain::Parse("<gain><world usePackage='true'/></gain>", nullptr);
    stage.Run(1);
    Node* package = stage.Find("package/package");
    package->SetActive(true);
    stage.Run(1);
    const Vec2 place = Onlooker().Middle(*package);
    auto isThere = [place] { return Sight::Under(place).What->Object->GetAbove<RewardButton>() != nullptr; };
    EXPECT_TRUE(isThere());
    Collection::Tutorial()->Enabled = TutorialView::IsOffered = true;
    Collection::Tutorial()->Index = 0;
    stage.Run(1);
    EXPECT_FALSE(isThere());
}
