/*
 * Checks what becomes of a bed when something falls on it, when it changes by itself, and what it
 * then pays. Growth is filled either from the season's own table or from a small one written in
 * the test, and a state found by name is then asked for its step. The answer can be a real step,
 * the shared transitionNone that changes nothing, or null where the fall isn't possible. Steps are
 * only looked up and never carried out, so no case depends on the one before it.
 */
#include "rules/garden/Growth.h"

#include <gtest/gtest.h>

namespace ThornwakeIsland::Gardens
{

struct Fall
{
    const char *State, *Addition;
    // Repeats is how many times the step has already happened. Target is what the level asks for,
    // and -1 leaves the number to the table.
    int Repeats, Target;
    const char* Becomes; // "" keeps its state; null where it can't fall
};

// State and addition must be names the season knows, since both lookups are used unchecked.
static void Expect(Season season, std::initializer_list<Fall> falls)
{
    Growth garden;
    garden.ReadGrowth(season);
    for (const Fall& fall : falls)
    {
        SCOPED_TRACE(std::string(fall.Addition) + " on " + fall.State);
        const GardenStateTransition* step =
            garden.GetState(fall.State)
                ->GetTransition(garden, *ReadType<GardenAdditionType>(season, fall.Addition), fall.Repeats, fall.Target);
        // Has to come before the reads below, which need a step. When it fails it leaves the whole
        // function, so the falls after it in the list are not tried.
        ASSERT_EQ(step != nullptr, fall.Becomes != nullptr);
        if (step) EXPECT_EQ(step->state, fall.Becomes);
        // An empty state must mean the shared transitionNone itself and not some other step
        // without a state, so the two are compared by address.
        if (step) EXPECT_EQ(step == &garden.transitionNone, step->state.empty());
    }
}

TEST(Transitions, Summer)
{
    Expect(Season::Summer, {{"E", "HIBISKUS", 0, -1, "H1"},
                            {"E", "WATER", 0, -1, "E"}, // dug over
                            {"E", "SHOVEL", 0, -1, ""},
                            {"H1", "WATER", 0, -1, "H2"},
                            {"H1", "SUN", 0, -1, "E"},
                            {"D", "WATER", 0, -1, "D"},
                            {"D", "WATER", 2, -1, "E"}, // watered away
                            {"D", "CACTUS", 0, -1, "C1"},
                            {"D", "FERN", 0, -1, "V"},
                            {"D", "SHOVEL", 0, -1, ""},
                            {"V", "SHOVEL", 0, -1, "E"},
                            {"V", "WATER", 0, -1, nullptr},
                            {"SR", "WATER", 0, -1, nullptr},
                            {"SR", "CLICK", 0, -1, "E"}});
}

TEST(Transitions, Winter)
{
    Expect(Season::Winter, {{"L", "SUN", 0, -1, "H"},
                            {"L", "WATER", 0, -1, "I1"},
                            {"L", "CLICK", 0, -1, ""},
                            {"H", "WORM", 0, -1, "F1"},
                            {"H", "EGG", 0, -1, ""},
                            {"I1", "SUN", 0, -1, "L"},
                            {"T1", "SUN", 0, -1, nullptr},
                            {"SRB", "SUN", 0, -1, nullptr},
                            {"C", "SUN", 1, -1, "C"},
                            {"C", "SUN", 3, 4, "C"}, // the level asks for more than the kettle
                            {"C", "SUN", 2, -1, "L"},
                            {"C", "WATER", 0, -1, "C"}});
}

// A pot that opens one time in four, else it is thrown over; and how that is drawn.
TEST(Transitions, HappenAsOftenAsTheTableSays)
{
    Growth garden;
    // Tabs part the fields and a dash leaves one at its default. For P the 0 before 3,-9 hides it
    // from the chain. In its step 0.25 is the chance, 1,2 the offset and the last 0 hides the
    // icon.
    garden.ReadGrowth(Season::Winter, "always\tRESET\tL\n"
                                      "state\tL\t-\t-\t0\t#80ff0000\nstep\tEGG\tP\n"
                                      "plant\t-\t-\t-\t0\t-\tP\t-\t-\n"
                                      "state\tP\t-\t-\t0\t-\t0\t3,-9\nstep\tSUN\tQ\t-1\t-\t0\t-\t-\t0\t0.25\t1,2\t0\n"
                                      "state\tQ\t-\n");
    const GardenState& pot = *garden.GetState("P");
    // The colour is written with alpha first: 80 in #80ff0000 is 128 of 255.
    EXPECT_EQ(garden.GetState("L")->particleColor.A, 128 / 255.f);
    EXPECT_FALSE(pot.showInChain);
    EXPECT_EQ(pot.positionOffset, (Engine::Vec2{3, -9}));
    EXPECT_EQ(pot.transitions[0].positionOffset, (Engine::Vec2{1, 2}));
    EXPECT_FALSE(pot.transitions[0].iconShow);
    EXPECT_EQ(pot.GetNextTransition(), nullptr) << "notes promise nothing that may fail";
    int opened = 0;
    // A draw that fails still gives a step, only with another state, which is why the result can
    // be used without a check. A quarter of 4000 is 1000, with a usual spread of about 27, so a
    // margin of 150 hardly ever fails by chance.
    for (int i = 0; i < 4000; ++i) opened += pot.GetTransition(garden, GardenAdditionType::SUN, 0)->state == "Q";
    EXPECT_NEAR(opened, 1000, 150);
}

TEST(Transitions, HappenByThemselves)
{
    Growth summer, winter;
    summer.ReadGrowth(Season::Summer);
    winter.ReadGrowth(Season::Winter);
    EXPECT_EQ(summer.GetState("H2")->GetAutoTransition(), nullptr);
    ASSERT_NE(summer.GetState("H3")->GetAutoTransition(), nullptr);
    EXPECT_EQ(summer.GetState("H3")->GetAutoTransition()->reward[0].produce, GardenProduceType::HIBISKUS);

    // Without a target the kettle is done after 2 repeats. A level that asks for 4 overrules this,
    // so 3 are too few and 4 are enough.
    const GardenState& kettle = *winter.GetState("C");
    EXPECT_EQ(kettle.GetAutoTransition(winter, 1), nullptr);
    EXPECT_NE(kettle.GetAutoTransition(winter, 2), nullptr);
    EXPECT_EQ(kettle.GetAutoTransition(winter, 3, 4), nullptr);
    EXPECT_NE(kettle.GetAutoTransition(winter, 4, 4), nullptr);
}

// A pot that a level puts there, and that pays at once, whatever else could be repeated on it.
TEST(Transitions, PayWhatTheTableSays)
{
    Growth garden;
    // The 0 that ends the plant line keeps ROSE from growing on E by itself, though its chain is
    // still known. On P the sun step wants 2 repeats, but the AUTO step has -1 and so is ready at
    // 0. It pays 30 points for a ROSE, and the pays line adds two FERN at 13, its name read in
    // small letters too.
    garden.ReadGrowth(
        Season::Summer,
        "state\tE\t-\n"
        "plant\tROSE\t-\t-\t0\tE\tP\t-\tThe pot\t-\t0\n"
        "state\tP\t-\nstep\tSUN\tP\t2\t-\t0\t-\t-\t0\t-\t-\t1\tREVERSE YOYO\nstep\tAUTO\tE\t-1\tROSE\t30\npays\tfern\t13\t2\n");
    EXPECT_EQ(garden.GetState("E")->GetInherentTransition(GardenAdditionType::ROSE, 0), nullptr);
    EXPECT_EQ(garden.GetChain(GardenAdditionType::ROSE)->Name(), "The pot");
    EXPECT_TRUE(garden.GetState("P")->transitions[0].animationReverse);
    EXPECT_TRUE(garden.GetState("P")->transitions[0].animationYoyo);
    const GardenStateTransition* harvest = garden.GetState("P")->GetAutoTransition(garden, 0);
    ASSERT_NE(harvest, nullptr);
    ASSERT_EQ(harvest->reward.size(), 2u);
    EXPECT_EQ(harvest->reward[1].produce, GardenProduceType::FERN);
    EXPECT_EQ(harvest->reward[1].amount, 2);
    // The reward shown is the number of entries, here ROSE and FERN, and not their points.
    EXPECT_EQ(harvest->ToString(Season::Summer), "[GardenStateTranstition addition=NONE state=E reward=2]");
}

}
