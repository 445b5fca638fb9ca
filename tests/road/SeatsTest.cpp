#include "support/Castaways.h"

namespace ThornwakeIsland
{

class Seats : public Castaways
{
};

// A meal that was eaten leaves the game, and the next start carries it over as it does with newer content.
TEST_F(Seats, StayWhereTheHiredSit)
{
    Reopen({});
    Play("<unlock><one id='labor_food_2'/><one id='person_oliver'/><one id='labor_odd_jobs'/><one id='person_maud'/>"
         "<one id='forage_stew'/></unlock>");
    Tick();
    ASSERT_TRUE(Send(Who("oliver"), "labor_odd_jobs"));
    ASSERT_TRUE(Send(Who("maud"), "forage_stew"));
    PlayFor(2);
    std::string before = Whereabouts();
    for (bool isNewer : {false, true})
    {
        Restart({}, isNewer);
        EXPECT_EQ(Whereabouts(), before);
    }
}

}
