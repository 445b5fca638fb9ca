#include "content/records/DescriptionInfo.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "road/SensiblePlayer.h"
#include "rules/buffs/BuffHelper.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LockExtension.h"
#include "story/StoryBook.h"
#include "story/StoryPage.h"

#include <algorithm>
#include <cmath>
#include <fmt/ranges.h>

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

    void Walk(int order, int daysToAParcel = 0) // of gems; none when they buy no haste
    {
        Begin(order);
        heard.clear();
        newsDays.clear();
        for (day = 1; !IsDone(Collection::GetObject("build_mailsack")); ++day)
        {
            ASSERT_LE(day, 100) << "there is no way on: " << Whereabouts() << Stocks() << "\n" << DescribeAll();
            if (daysToAParcel && (day - 1) % daysToAParcel == 0) gemsForHaste += 250;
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

    // Three looks a day: in the morning, at noon and in the evening.
    void CountDrags()
    {
        for (size_t look = 0; look < drags.size(); ++look)
        {
            Week& week = weeks[int(look / 21) + 1];
            ++week.Looks;
            week.Drags += drags[look];
            week.EmptyNoons += look % 3 == 1 && drags[look] == 0;
        }
    }

    void PrintWeeks()
    {
        fmt::print("\nIn week: cards dragged in a look, noons with nobody to send\n");
        for (const auto& [number, week] : weeks)
            fmt::print("{:4} {:6.1f} {:4.0f} %\n", number, week.Drags / double(week.Looks), 300. * week.EmptyNoons / week.Looks);
    }

    struct Week
    {
        int Looks = 0, Drags = 0, EmptyNoons = 0;
    };
    std::map<int, Week> weeks;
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
        LookForStrangers(story);
        return SensiblePlayer::Decide(story, answers);
    }

    // A page must not speak of people whom nobody has met. Sabine may be on her way.
    static void LookForStrangers(const std::string& story)
    {
        const StoryBook* book = StoryManager::instance->Current();
        if (!book || !book->Page()) return;
        std::string words;
        for (const StoryBlock& block : book->Page()->Blocks) words += block.text + " ";
        for (const char* id : {"robert", "maud", "oliver", "ines", "tobias", "lavinia", "barnaby", "dorothea", "augusta"})
        {
            const std::string title = Who(id)->DescriptionInfo->Title.Value(), name = title.substr(0, title.find(' '));
            if (LockExtension::IsSealed(Who(id))) EXPECT_EQ(words.find(name), words.npos) << story << " speaks of " << title;
        }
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
        CountDrags();
    }
    EXPECT_LT(quietDays, 2.5 * Orders) << "nearly each of the first fourteen days should bring something new";
    EXPECT_EQ(gemsSpent, 25 * Orders) << "only Odile costs any";
    PrintDays();
    PrintWeeks();

    Week late; // when the island is large and the ship still far
    for (int number : {5, 6, 7})
    {
        late.Looks += weeks[number].Looks;
        late.Drags += weeks[number].Drags;
        late.EmptyNoons += weeks[number].EmptyNoons;
    }
    EXPECT_LE(late.Drags, 22 * late.Looks) << "a look takes too many drags";
    EXPECT_LE(late.EmptyNoons * 10, late.Looks / 3) << "too often nobody can be sent at noon";
}

// A beginner has the stamps for a parcel of 250 gems, and one more each day.
TEST_F(Road, LastsFiveWeeksForWhoSpendsAllStampsOnHaste)
{
    std::vector<int> ships;
    for (int order = 1; order <= 7; ++order)
    {
        ASSERT_NO_FATAL_FAILURE(Walk(order, 5));
        ships.push_back(DayOf("build_mailsack"));
    }
    std::ranges::sort(ships);
    fmt::print("\nWith all stamps spent on haste the ship sails on day {}, usually {}\n", fmt::join(ships, ", "), ships[ships.size() / 2]);
    EXPECT_GE(ships[ships.size() / 2], 35);
}

// Whoever stays on has nothing else to spend full stores on.
TEST_F(Road, HasPearlsThatCanBePaidAfterTheShip)
{
    ASSERT_NO_FATAL_FAILURE(Walk(1));
    for (int days = 0; days < 14; ++days) PlayDay();
    for (const Data::Build* pearl : Collection::GetGroup<Data::Build>("build"))
        if (BuffHelper::IsPearl(*pearl)) EXPECT_LE(pearl->Cost[0]->Max, pearl->Cost[0]->Item->Amount->Max) << pearl->Tier->Level;
}

}
