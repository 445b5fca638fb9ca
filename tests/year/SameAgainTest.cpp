#include "content/records/Amount.h"
#include "content/records/items/Item.h"
#include "content/records/places/Forage.h"
#include "content/store/Collection.h"
#include "engine/device/Clocks.h"
#include "garden/host/DialogGarden.h"
#include "garden/host/DialogGardenWinter.h"
#include "rules/helpers/LocationExtension.h"
#include "story/StoryManager.h"
#include "story/fight/FightView.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/game/Game.h"
#include "year/AnyIsland.h"
#include "year/Tour.h"

#include <cmath>

namespace ThornwakeIsland
{

using namespace Engine;

// An island that was saved earlier, or a new one.
class SameAgain : public AnyIsland, public testing::WithParamInterface<const char*>
{
protected:
    // Until nothing is told and nothing is open.
    void Settle()
    {
        for (int tries = 0; tries < 40; ++tries)
        {
            stage.Run(1); // a story begins a moment after the work that brought it
            if (!StoryManager::HasStoryies() && !GameNavigation::Count() && !FightView::IsShown()) break;
            FightView::IsShown() ? player.Play(5) : AnswerByLuck();
            GameNavigation::Back();
            if (DialogGarden::instance->IsVisible()) DialogGarden::instance->Hide(); // its notes want answers of their own
            if (DialogGardenWinter::instance->IsVisible()) DialogGardenWinter::instance->Hide();
        }
        if (Game::Instance()->closeCampViewButton->IsActive()) Game::ToggleHandles(true);
        for (auto* resource : Data::Collection::GetGroup<Data::Resource>("resource")) // what is made within a second must not show
            resource->Amount->RawCurrent = std::floor(resource->Amount->RawCurrent) + 0.5f;
    }

    // Meals are gone from the game once they are eaten. The next start brings them back as if they had never been there.
    void EatAll()
    {
        player.Note("eats whatever there is");
        for (auto* spot : Data::Collection::GetGroup<Data::Forage>("forage"))
            if (Data::Item* meal = spot->ItemAmount ? spot->ItemAmount->Item : nullptr; Is<Data::Buff>(meal))
            {
                Logic::LocationExtension::Unlock(spot);
                Data::Collection::RemoveObject(meal);
                Data::Collection::RemoveObject(spot);
            }
    }

    static std::string Without(const Tour::Sights& all, const Tour::Sights& others)
    {
        std::string lines;
        for (const std::string& line : all)
            if (!others.contains(line)) lines += line + "\n";
        return lines;
    }
};

// Whatever a restart changes on the screen was stale before, or isn't saved.
TEST_P(SameAgain, IsWhatTheScreenShowsAfterARestart)
{
    const char* seed = getenv("YEAR"); // for ./check year
    chance.Seed(seed ? std::stoull(seed) : 1);
    stage.SetUtc(*DateTime::Of(2026, 11, 1, 8) + TimeSpan::FromDays(chance.Range(0, 365)));
    Leave(GetParam());
    ASSERT_EQ(Come(), "");
    player.Play(60);
    Settle();
    if (chance.Value() < 0.5f) EatAll();

    Tour tour(stage, Clocks::UtcNow());
    auto arrive = [&]
    {
        tour.Rest(8);
        tour.GoBack();
    };
    arrive();
    Save();
    stage.Disk().CutPowerAfter(0); // nothing is kept of what the tour changes
    const Tour::Sights before = tour.Go();
    Kill();
    stage.SetUtc(Clocks::UtcNow() - TimeSpan::FromSeconds(2)); // no work ends while the program starts
    ASSERT_EQ(Come(), "");
    arrive();
    const Tour::Sights after = tour.Go();
    EXPECT_GT(before.size(), 300u);
    EXPECT_EQ(Without(before, after), "") << "was there before\n" << player.LastSteps();
    EXPECT_EQ(Without(after, before), "") << "wasn't there before\n" << player.LastSteps();
}

INSTANTIATE_TEST_SUITE_P(OfAllAges, SameAgain,
                         testing::Values("", "version_40/fever", "version_40/all_found", "version_48/day_20", "version_48/day_40"));

}
