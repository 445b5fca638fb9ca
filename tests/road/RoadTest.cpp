#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "road/SensiblePlayer.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LockExtension.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Logic;
using Data::Collection;

// The whole road from the beach to the ship.
class Road : public SensiblePlayer
{
protected:
    Road()
    {
        auto count = [this](const StockChange& change)
        {
            if (change.Item->Id == "resource_gem" && change.Amount < 0) gemsSpent -= change.Amount;
        };
        ItemExtension::OnChange.Add(&listener, count);
    }

    void Walk(int order)
    {
        Begin(order);
        heard.clear();
        newsDays.clear();
        for (day = 1; !IsDone(Collection::GetObject("build_mailsack")); ++day)
        {
            ASSERT_LE(day, 100) << "there is no way on: " << Whereabouts() << Stocks() << "\n" << DescribeAll();
            PlayDay();
            NoteNews();
        }
    }

    int DayOf(const char* id) const { return days.at(id).back(); }
    int QuietDays(int ofTheFirst) const { return ofTheFirst - int(std::distance(newsDays.begin(), newsDays.upper_bound(ofTheFirst))); }

    void PrintDays()
    {
        std::vector<std::tuple<int, int, int, std::string>> lines;
        for (auto& [id, each] : days)
        {
            std::ranges::sort(each);
            lines.emplace_back(each[each.size() / 2], each.front(), each.back(), id);
        }
        std::ranges::sort(lines);
        fmt::print("Found, built or met on day\nusually, first, last\n");
        for (const auto& [usual, first, last, id] : lines) fmt::print("{:4} {:4} {:4}  {}\n", usual, first, last, id);
    }

    float gemsSpent = 0;

private:
    static bool IsDone(const Data::Base* object)
    {
        if (auto* site = As<Data::Explore>(object)) return BaseExtension::IsFull(site->Discover->Amount);
        if (auto* building = As<Data::Build>(object)) return BaseExtension::IsFull(building->Amount);
        return Is<Data::Person>(object);
    }

    void NoteNews()
    {
        for (const char* group : {"person", "explore", "forage", "build", "labor", "part"})
            for (const Data::Base* object : Collection::GetGroup<Data::Base>(group))
            {
                if (LockExtension::IsSealed(object) || !object->Generated.IsEmpty()) continue;
                Hear(object->Id.Value());
                if (IsDone(object) && Hear(object->Id.Value() + " is done")) days[object->Id.Value()].push_back(day);
            }
    }

    int Decide(const std::string& story, int answers) override
    {
        if (!story.starts_with("story_part_")) Hear(story); // a search is no story
        return SensiblePlayer::Decide(story, answers);
    }

    // Answers whether it is new.
    bool Hear(const std::string& news)
    {
        bool isNew = heard.insert(news).second;
        if (isNew) newsDays.insert(day);
        return isNew;
    }

    Engine::Trackable listener;
    int day = 0;
    std::set<std::string> heard;
    std::set<int> newsDays;
    std::map<std::string, std::vector<int>> days; // for each thing its day in each order
};

TEST_F(Road, LeadsToTheShipInWhateverOrderThingsAreBuilt)
{
    constexpr int Orders = 20;
    int quietDays = 0;
    for (int order = 1; order <= Orders; ++order)
    {
        SCOPED_TRACE(fmt::format("order {}; ./check road prints all days", order));
        ASSERT_NO_FATAL_FAILURE(Walk(order));
        int lamp = DayOf("build_lighthouse"), ship = DayOf("build_mailsack");
        EXPECT_TRUE(lamp >= 8 && lamp <= 12) << "the lamp is lit on day " << lamp;
        long weeks = std::lround(ship / 7.);
        EXPECT_TRUE(weeks >= 6 && weeks <= 8) << "the ship sails on day " << ship;
        quietDays += QuietDays(14);
    }
    EXPECT_LT(quietDays, 2.5 * Orders) << "nearly each of the first fourteen days should bring something new";
    EXPECT_EQ(gemsSpent, 25 * Orders) << "only Odile costs any";
    PrintDays();
}

}
