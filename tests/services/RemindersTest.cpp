/*
 * Checks that pausing the game plans reminders and saves, and that coming back clears them. The
 * fixture puts a list in place of the device's reminders and starts a game with two boosts
 * running, so a pause has two reminders to hand over.
 */
#include "support/Playing.h"

#include "content/records/game/World.h"
#include "content/records/items/ResourceId.h"
#include "content/store/Collection.h"
#include "engine/device/Preferences.h"
#include "rules/work/Hourglass.h"
#include "services/outside/Outside.h"

#include <stdexcept>

using namespace ThornwakeIsland;
using namespace Engine;
using Data::Collection;

namespace
{

struct ReminderList : Reminders
{
    void Channel(const std::string&, const std::string&, const std::string&) override {}
    void Schedule(const Reminder& reminder) override
    {
        // Counts down only while above zero, so it stops at 0 and later reminders are kept. A
        // refused one throws before it gets into the list.
        if (Refused > 0 && Refused--) throw std::runtime_error("not this one");
        Planned.push_back(reminder);
    }
    void CancelAll() override { Planned.clear(); }
    void ClearShown() override {}

    std::vector<Reminder> Planned;
    int Refused = 0; // so many of the next
};

class Leaving : public Playing
{
protected:
    Leaving()
    {
        Outside::Reminders = &list;
        EXPECT_EQ(Start(), "");
        for (auto effect : {&Data::World::BottleEffect, &Data::World::SteamEngineGems})
        {
            Data::TimedEffect* boost = Collection::World()->*effect = New<Data::TimedEffect>();
            boost->EffectStart = Data::Hourglass::ProjectedNow();
            boost->EffectEnd = boost->EffectStart + TimeSpan::FromHours(1);
        }
    }
    // Runs before the list is destroyed, so Outside isn't left pointing to it while the base class
    // is torn down.
    ~Leaving() override { Outside::Reset(); }

    ReminderList list;
};

}

TEST_F(Leaving, PlansRemindersUntilThePlayerIsBack)
{
    stage.Pause(true);
    EXPECT_EQ(list.Planned.size(), 2u);
    stage.Pause(false);
    EXPECT_EQ(list.Planned.size(), 0u);
    // The list is already empty here, so the zero below shows that the second pause planned
    // nothing.
    Preferences::Set("notifications_toggle", 0);
    stage.Run(1);
    stage.Pause(true);
    EXPECT_EQ(list.Planned.size(), 0u) << "the player wants none";
}

TEST_F(Leaving, SavesTheGameAndPlansTheOthersWhenAReminderFails)
{
    // The first of the two reminders throws and the second must still arrive: 2 - 1 = 1. The 7
    // food must also outlast the restart.
    list.Refused = 1;
    SetStock(ResourceId::FOOD, 7);
    stage.Pause(true);
    EXPECT_EQ(list.Planned.size(), 1u);
    Kill();
    ASSERT_EQ(Start(), "");
    EXPECT_EQ(Stock(ResourceId::FOOD), 7);
}
