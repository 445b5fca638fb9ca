#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "road/SensiblePlayer.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/LockExtension.h"
#include "save/SaveLoad.h"

#include <fmt/format.h>

#include <fstream>

namespace ThornwakeIsland
{

using namespace Logic;
using Data::Collection;

// Games that were saved when only the first island was there, by the program of that time.
class OlderGames : public SensiblePlayer
{
protected:
    using Belongings = std::map<std::string, float>;

    static std::string Read(const std::string& name)
    {
        std::ifstream file("tests/road/version_40/" + name + ".pb", std::ios::binary);
        return {std::istreambuf_iterator<char>(file), {}};
    }

    // What a player would miss: stocks, people and what they can do, places that are open, and how far work is there.
    static Belongings List(const Data::GameData& game)
    {
        Belongings all;
        for (const auto& [id, object] : game.Objects)
        {
            auto note = [&](const std::string& what, float value) { all[id.Value() + " " + what] = value; };
            auto noteProgress = [&](const std::string& what, const Data::Amount* amount)
            {
                if (amount && !amount->Unlimited) note(what, BaseExtension::Progress(amount));
            };
            note("open", !LockExtension::IsLocked(object));
            if (auto* item = As<Data::Item>(object)) note("stock", item->Amount->Current());
            if (auto* place = As<Data::Location>(object)) noteProgress("work", place->Amount);
            if (auto* site = As<Data::Explore>(object); site && site->Discover) noteProgress("found", site->Discover->Amount);
            if (auto* person = As<Data::Person>(object))
                for (const Data::Skill* skill : person->Skills) note(fmt::format("skill {}", int(skill->Type)), skill->Current());
        }
        return all;
    }
};

TEST_F(OlderGames, GoOnToTheShipWithNothingLost)
{
    Wait(TimeSpan::FromDays(200)); // since the last of them was saved
    for (const char* name : {"fever", "cavern", "lamp", "all_found"})
    {
        SCOPED_TRACE(name);
        std::string save = Read(name);
        Collection::OpenHeap();
        Belongings before = List(*GameDataSerializer().Read<Data::GameData>(save));
        ASSERT_GT(before.size(), 100u);
        Reopen(save);
        Belongings after = List(*Collection::GameData());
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
