#include "content/records/places/Build.h"
#include "content/store/Collection.h"
#include "road/SensiblePlayer.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/installation/Installation.h"
#include "save/SaveLoad.h"
#include "support/Belongings.h"

#include <fstream>

namespace ThornwakeIsland
{

using namespace Logic;
using Data::Collection;
using Data::Installation;

// Games that were saved by the programs of their time: when only the first island was there, and when the whole was.
class OlderGames : public SensiblePlayer
{
protected:
    static std::string Read(const std::string& name)
    {
        std::ifstream file("tests/road/version_" + name + ".pb", std::ios::binary);
        return {std::istreambuf_iterator<char>(file), {}};
    }
};

TEST_F(OlderGames, GoOnToTheShipWithNothingLost)
{
    Wait(TimeSpan::FromDays(200)); // since the last of them was saved
    for (const char* name : {"40/fever", "40/cavern", "40/lamp", "40/all_found", "48/day_20", "48/day_40"})
    {
        SCOPED_TRACE(name);
        std::string save = Read(name);
        Installation::OpenHeap();
        Belongings before = ListBelongings(*GameDataSerializer().Read<Data::GameData>(save));
        ASSERT_GT(before.size(), 100u);
        Reopen(save);
        Belongings after = ListBelongings(*Collection::GameData());
        for (const auto& [what, value] : before) EXPECT_GE(after[what] + 0.001f, value) << what;

        int days = 0;
        for (; !BaseExtension::IsFull(Collection::GetObject<Data::Build>("build_mailsack")->Amount); ++days)
        {
            ASSERT_LT(days, 70) << "there is no way on: " << Whereabouts() << Stocks() << "\n" << DescribeAll();
            PlayDay();
        }
    }
}

}
