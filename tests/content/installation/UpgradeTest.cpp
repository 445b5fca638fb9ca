#include "content/records/Amount.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Labor.h"
#include "content/store/Collection.h"
#include "content/wants/WantManager.h"
#include "engine/core/Random.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/work/Work.h"
#include "save/SaveLoad.h"
#include "support/Island.h"

#include <cmath>
#include <functional>

namespace ThornwakeIsland
{

using Data::Collection;

class Upgrade : public Island
{
protected:
    static Data::Location* Place(const char* id) { return Collection::GetObject<Data::Location>(id); }
    static Data::Person* Somebody(const char* id) { return Collection::GetObject<Data::Person>(id); }

    static void Open(const char* id) { Logic::LockExtension::Unlock(Collection::GetObject(id)); }
    static void Work(const char* place, const char* person) { Logic::Work::Add(Place(place), Somebody(person)); }

    // A building that is paid and finished, for which its wants have fired.
    static void Finish(const char* id)
    {
        Open(id);
        for (Data::ItemAmount* line : Place(id)->Cost) Logic::ItemExtension::ChangeToFull(line);
        Logic::ItemExtension::ChangeToFull(Place(id)->Amount);
        Logic::WantManager::TriggerWants(Place(id), Place(id));
    }

    // Opens places and people by chance, and lets work, prices and energy stand anywhere.
    static void Stir(uint64_t seed)
    {
        Engine::Random chance(seed);
        auto stir = [&](Data::Amount* amount)
        {
            if (amount && chance.Value() < 0.7f)
                amount->RawCurrent = chance.Value() < 0.5f ? amount->Max : std::floor(amount->Max * chance.Value());
        };
        for (const auto& [id, object] : Collection::GameData()->Objects)
        {
            if (chance.Value() < 0.5f) Logic::LockExtension::Unlock(object);
            if (auto* site = As<Data::Explore>(object)) stir(site->Discover->Amount);
            if (auto* person = As<Data::Person>(object)) stir(person->Energy);
            auto* place = As<Data::Location>(object);
            if (!place) continue;
            stir(place->Amount);
            for (Data::ItemAmount* line : place->Cost) stir(line);
        }
    }
};

struct UpgradeCase
{
    const char* What;
    const char* Old;
    std::function<void()> Play;
    const char* New;
    const char* Id;
    const char* Expected;
};

TEST_F(Upgrade, KeepsAllThatThePlayerHad)
{
    const char* hut = "<build id='hut'><tier id='hut' level='1'/><amount max='10'/><cost><itemAmount id='wood' max='5'/></cost></build>";
    const char* bigHut =
        "<build id='hut'><tier id='hut' level='1'/><amount max='40'/><cost><itemAmount id='wood' max='20'/></cost></build>";
    const char* mill = "<labor id='mill'><itemModifier id='wood'/><tier level='1' slots='2'/></labor><person id='adam'><energy "
                       "current='50' max='50'/></person>";
    const char* onlyAdam = "<person id='adam'><energy current='50' max='50'/></person>";

    for (const UpgradeCase& c :
         {
             UpgradeCase{"what is new comes sealed", hut, [] {}, "<build id='mill'><tier id='mill'/><amount max='3'/></build>", "mill",
                         "mill sealed 0/3"},
             {"what the content dropped goes", hut, [] { Open("hut"); }, "", "hut", "gone"},
             {"a building keeps its share of work", hut,
              []
              {
                  Open("hut");
                  Place("hut")->Amount->RawCurrent = 4;
              },
              bigHut, "hut", "hut open 16/40 wood 0/20"},
             {"a paid one stays paid", hut, [] { Finish("hut"); }, bigHut, "hut", "hut open 40/40 wood 20/20"},
             {"a sealed one is what the content says", hut, [] {}, bigHut, "hut", "hut sealed 0/40 wood 0/20"},
             {"nobody is lost at work that is gone", mill,
              []
              {
                  Open("adam");
                  Open("mill");
                  Logic::Work::AddPermanent(Place("mill"));
                  Work("mill", "adam");
              },
              onlyAdam, "adam", "adam open 50/50"},
         })
    {
        Start(Compile(c.Old));
        c.Play();
        std::string save = Save();
        std::string content = Compile(c.New, 41);
        Start(content, save);
        EXPECT_EQ(Describe(c.Id), c.Expected) << c.What;
        EXPECT_TRUE(Collection::SaveLoad().IsGameDataValid(Collection::GameData())) << c.What;

        std::string once = Save();
        Collection::DoUpgrade = true;
        Start(content, once);
        EXPECT_EQ(Save(), once) << c.What << ": twice is not the same as once";
    }
}

// Whatever the player made of the island that ships: carried over, it is in order, and stays as it is.
TEST_F(Upgrade, TwiceIsTheSameAsOnce)
{
    std::string content = CompileShipped();
    auto carryOver = [&](const std::string& save)
    {
        Collection::DoUpgrade = true;
        Start(content, save);
        EXPECT_TRUE(Collection::SaveLoad().IsGameDataValid(Collection::GameData()));
        return Save();
    };
    for (uint64_t seed = 1; seed <= 50; ++seed)
    {
        Start(content);
        Stir(seed);
        std::string once = carryOver(Save());
        std::string island = DescribeAll();
        std::string twice = carryOver(once);
        EXPECT_EQ(DescribeAll(), island) << "seed " << seed;
        EXPECT_TRUE(twice == once) << "seed " << seed;
    }
}

}
