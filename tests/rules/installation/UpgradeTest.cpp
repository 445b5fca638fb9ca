#include "content/records/Amount.h"
#include "content/records/game/GardenData.h"
#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/places/Consume.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Labor.h"
#include "content/records/recipes/Story.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "rules/buffs/BuffHelper.h"
#include "rules/helpers/DurationExtension.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/installation/Installation.h"
#include "rules/wants/WantManager.h"
#include "rules/wants/Wants.h"
#include "rules/work/Work.h"
#include "save/SaveLoad.h"
#include "support/Island.h"

#include <fmt/format.h>

#include <cmath>
#include <functional>

namespace ThornwakeIsland
{

using Data::Collection;

using Data::Installation;

class Upgrade : public Island
{
protected:
    static Data::Location* Place(const char* id) { return Collection::GetObject<Data::Location>(id); }
    static Data::Person* Somebody(const char* id) { return Collection::GetObject<Data::Person>(id); }

    // With the time that work takes.
    static std::string Describe(const char* id)
    {
        std::string words = Island::Describe(id);
        if (Data::Location* place = Place(id); place && place->Duration)
            words += fmt::format(" {}s", Logic::DurationExtension::Countdown(place->Duration).TotalSeconds());
        return words;
    }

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

    // Lets people go to open places, wear things and be in stories, and chooses something on each dial.
    static void Settle(uint64_t seed)
    {
        Engine::Random chance(seed);
        auto anyOf = [&]<class T>(const std::vector<T*>& list)
        { return list.empty() ? nullptr : list[size_t(chance.Range(0, int(list.size())))]; };
        std::vector<Data::Location*> open;
        for (const char* group : {"explore", "forage", "build", "labor"})
        {
            Collection::SetSelected(group, anyOf(Collection::GetGroup<Data::Location>(group)));
            for (auto* place : Collection::GetGroup<Data::Location>(group))
                if (!Logic::LockExtension::IsLocked(place)) open.push_back(place);
        }
        for (auto* place : open)
            if (Is<Data::Labor>(place)) Logic::Work::AddPermanent(place);
        for (Data::Person* person : Collection::GetGroup<Data::Person>("person"))
        {
            if (Logic::LockExtension::IsLocked(person)) continue;
            if (!open.empty()) Logic::Work::Add(anyOf(open), person);
            Logic::PersonExtension::Equip(person, anyOf(Collection::GetGroup<Data::Tool>("tool")));
            Logic::PersonExtension::Equip(person, anyOf(Collection::GetGroup<Data::Hat>("hat")));
            auto* story = New<Data::Story>();
            story->Id = "story_of_" + person->Id.Value();
            story->Generated = "pearl";
            story->People = {person, anyOf(Collection::GetGroup<Data::Person>("person"))};
            story->Location = open.empty() ? nullptr : anyOf(open);
            Collection::AddStory(story->Id, story);
        }
        for (auto* site : Collection::GetGroup<Data::Explore>("explore"))
        {
            site->Discover->DynamicCost = {New<Data::ItemModifier>()};
            site->Discover->DynamicCost[0]->Item = anyOf(Collection::GetGroup<Data::Item>("resource"));
        }
        auto* tracking = Collection::World()->LaborTracking = New<Data::LaborTracking>();
        tracking->Production = {New<Data::ItemModifier>()};
        tracking->Production[0]->Item = anyOf(Collection::GetGroup<Data::Item>("resource"));
    }

    // The island that ships, half of which has other names now. Beds keep the names of their people.
    static std::string Renamed(uint64_t seed)
    {
        Installation::OpenHeap();
        auto* content = GameDataSerializer().Read<Data::CookBook>(Shipped());
        content->Version += 1;
        auto objects = std::exchange(content->Objects, Table<Text, Data::Base*>::Empty());
        for (const auto& [id, object] : objects)
        {
            std::string name = id.Value();
            if (std::hash<std::string>()(name.substr(0, name.find("_rehab")) + std::to_string(seed)) % 2) object->Id = "new_" + name;
            content->Objects.Add(object->Id, object);
        }
        return std::string(GameDataSerializer().Write(*content));
    }
};

struct UpgradeCase
{
    const char* What;
    std::string Old;
    std::function<void()> Play;
    std::string New;
    const char* Id;
    const char* Expected;
};

static std::string Building(const std::string& id, int level, int work, int wood, const std::string& line = "hut")
{
    return "<build id='" + id + "'><tier id='" + line + "' level='" + std::to_string(level) + "'/><amount max='" + std::to_string(work) +
           "'/><cost><itemAmount id='wood' max='" + std::to_string(wood) + "'/></cost></build>";
}

static std::string Labor(const std::string& id, int level)
{
    return "<labor id='" + id + "'><itemModifier id='wood'/><tier level='" + std::to_string(level) + "' slots='2'/></labor>";
}

static std::string Site(const std::string& id, int work, int minutes)
{
    std::string duration = "<duration minutes='" + std::to_string(minutes) + "'/>";
    return "<explore id='" + id + "'><discover><amount max='" + std::to_string(work) + "'/>" + duration + "</discover><search>" + duration +
           "</search></explore>";
}

static std::string Castaway(const std::string& id, int energy, int skill, int maxSkill)
{
    std::string full = std::to_string(energy);
    return "<person id='" + id + "'><energy current='" + full + "' max='" + full + "'/><skill type='explore' current='" +
           std::to_string(skill) + "' max='" + std::to_string(maxSkill) + "'/><equipment useHat='true'/></person>";
}

static std::string Willy(int maxExplore, int forage)
{
    std::string level = std::to_string(forage);
    return "<person id='person_willy'><energy current='50' max='50'/><skill type='explore' current='1' max='" + std::to_string(maxExplore) +
           "'/><skill type='forage' current='" + level + "' max='" + level + "'/></person>";
}

static std::string Once(const std::string& trigger, const std::string& gain, const std::string& attributes = "")
{
    return "<want id='want_" + trigger + "' " + attributes + "><trigger><one id='" + trigger + "'/></trigger><check/><gain>" + gain +
           "</gain></want>";
}

TEST_F(Upgrade, KeepsAllThatThePlayerHad)
{
    std::string hut = Building("hut", 1, 10, 5);
    std::string bigHut = Building("hut", 1, 40, 20);
    std::string essence =
        "<resource id='resource_gem'><amount max='9000'/></resource><resource id='resource_essence'><amount max='9000'/></resource>";
    std::string inn = Building("inn", 1, 10, 5, "inn") +
                      Once("inn", "<energyModifier max='20'><all id='person'/></energyModifier>"
                                  "<skillModifier type='explore' current='1' max='2'><all id='person'/></skillModifier>");
    std::string straw = "<hat id='straw'><amount max='9'/><skillModifier type='explore' current='3'/></hat>";
    std::string medicine = Castaway("person_adam", 50, 0, 0) + Castaway("person_weak_adam", 50, 0, 0) +
                           "<forage id='forage_adams_medicine'><amount max='1'/></forage>";
    std::string lighthouse = Building("build_lighthouse", 1, 10, 5, "light") +
                             Once("build_lighthouse", "<durationModifier percentMax='-0.25'><all id='explore'/></durationModifier>");
    std::string compass = Building("compass", 1, 10, 5, "compass") +
                          Once("compass", "<durationModifier percentMax='-0.25'><all id='explore'/></durationModifier>");
    std::string cellar = Building("cellar", 1, 10, 5, "cellar") + Once("cellar", "<cap max='900'><all id='resource'/></cap>");
    std::string pyramid =
        Building("build_pyramid", 1, 10, 5, "pyramid") +
        Once("build_pyramid", "<itemAmountModifier max='percentMax' percentMax='-0.25'><all id='build'/></itemAmountModifier>");
    auto nothing = [] {};

    for (const UpgradeCase& c :
         {
             UpgradeCase{"what is new comes sealed", hut, nothing, Labor("mill", 1), "mill", "mill sealed unlimited"},
             {"what the content dropped goes", hut, [] { Open("hut"); }, "", "hut", "gone"},

             {"a thing that has become another kind keeps its stock", "<part id='shell'><amount max='99'/></part>",
              [] { Play("<itemModifier id='shell' current='7'/>"); }, "<resource id='shell'><amount max='99'/></resource>", "shell",
              "shell open 7/99"},
             {"and all of it, when there was more room than the content gives", "<part id='shell'><amount max='99'/></part>",
              [] { Play("<itemModifier id='shell' current='7'/>"); }, "<resource id='shell'><amount max='5'/></resource>", "shell",
              "shell open 7/7"},
             {"a place stays open", "<forage id='hut'><amount max='5'/></forage>", [] { Open("hut"); }, hut, "hut",
              "hut open 0/10 wood 0/5"},

             {"a building keeps its share of work", hut,
              []
              {
                  Open("hut");
                  Place("hut")->Amount->RawCurrent = 4;
              },
              bigHut, "hut", "hut open 16/40 wood 0/20"},
             {"a paid one stays paid", hut, [] { Finish("hut"); }, bigHut, "hut", "hut open 40/40 wood 20/20"},
             {"a sealed one is what the content says", hut, nothing, bigHut, "hut", "hut sealed 0/40 wood 0/20"},
             {"lower levels are built before higher ones", hut + Building("hut_2", 2, 10, 5), [] { Open("hut_2"); },
              hut + Building("hut_2", 2, 10, 5), "hut", "hut sealed 10/10 wood 0/5"},
             {"what was never paid isn't built", hut + Building("hut_b", 1, 10, 5),
              []
              {
                  Finish("hut");
                  Place("hut")->Cost[0]->RawCurrent = 0;
              },
              hut + Building("hut_b", 1, 10, 5), "hut", "hut open 0/10 wood 0/5"},

             {"what was paid in essence stays paid", essence + Labor("mill", 1) + Building("hut", 1, 10, 5),
              []
              {
                  Open("mill");
                  Finish("hut");
              },
              essence + Labor("mill", 1) +
                  "<build id='hut'><tier id='hut'/><amount max='9'/><cost><itemAmount id='resource_essence' max='7'/></cost></build>",
              "hut", "hut open 9/9 wood 3/3"},

             {"a site that was never open is what the content says", Site("reef", 10, 5), nothing, Site("reef", 30, 9), "reef",
              "reef sealed 0/30 540s"},
             {"so is a spot", "<forage id='palm'><amount max='10'/><cost><itemAmount id='wood' max='5'/></cost></forage>", nothing,
              "<forage id='palm'><amount max='4'/><duration seconds='9'/><cost><itemAmount id='wood' max='7'/></cost></forage>", "palm",
              "palm sealed 0/4 wood 0/7 9s"},
             {"an open one stays as it was", "<forage id='palm'><amount max='10'/></forage>", [] { Open("palm"); },
              "<forage id='palm'><amount max='4'/></forage>", "palm", "palm open 0/10"},
             {"a site that is searched stays so", Site("reef", 10, 5),
              []
              {
                  Open("reef");
                  auto* reef = As<Data::Explore>(Place("reef"));
                  Logic::LockExtension::Unlock(reef->Discover);
                  Logic::ItemExtension::ChangeToFull(reef->Discover->Amount);
                  Logic::LocationExtension::ChangeFromDiscoverToSearch(reef);
              },
              Site("reef", 30, 9), "reef", "reef open unlimited 300s"},
             {"a place that the game has reached opens", Site("explore_bramble", 10, 5),
              [] { Logic::ItemExtension::ChangeToFull(Place("explore_bramble")->Amount); },
              Site("explore_bramble", 10, 5) + Site("explore_reef", 20, 5), "explore_reef", "explore_reef open 0/20 300s"},

             {"nobody is lost at labour that is gone", Labor("mill", 1) + Castaway("adam", 50, 4, 10),
              []
              {
                  Open("adam");
                  Open("mill");
                  Logic::Work::AddPermanent(Place("mill"));
                  Work("mill", "adam");
              },
              Castaway("adam", 50, 4, 10), "adam", "adam open 50/50 4/10"},
             {"nor at timed work", hut + Castaway("adam", 50, 4, 10),
              []
              {
                  Open("adam");
                  Open("hut");
                  Work("hut", "adam");
                  Logic::Work::SendAll();
              },
              Castaway("adam", 50, 4, 10), "adam", "adam open 50/50 4/10"},
             {"a place is free again when its only worker is gone", hut + Castaway("adam", 50, 4, 10),
              []
              {
                  Open("adam");
                  Open("hut");
                  Work("hut", "adam");
              },
              hut, "hut", "hut open 0/10 wood 0/5"},
             {"of two forms of one workshop the better one stays", Labor("mill_1", 1) + Labor("mill_2", 2),
              []
              {
                  Open("mill_1");
                  Open("mill_2");
              },
              Labor("mill_1", 1) + Labor("mill_2", 2), "mill_1", "mill_1 locked unlimited"},
             {"places beside it stay, too", Labor("mill_stall", 1) + Labor("mill_2", 2),
              []
              {
                  Open("mill_stall");
                  Open("mill_2");
              },
              Labor("mill_stall", 1) + Labor("mill_2", 2), "mill_stall", "mill_stall open unlimited"},

             {"energy and skills grow with the content, on top of what was earned", Castaway("adam", 100, 4, 10) + inn,
              [] { Finish("inn"); }, Castaway("adam", 200, 6, 12) + inn, "adam", "adam sealed 220/220 7/14"},
             {"who is new has earned the same", Castaway("adam", 100, 4, 10) + inn, [] { Finish("inn"); },
              Castaway("adam", 100, 4, 10) + Castaway("eve", 100, 4, 10) + inn, "eve", "eve sealed 120/120 5/12"},
             {"a hat's bonus comes on top, too", straw + Castaway("adam", 100, 4, 10) + inn,
              []
              {
                  Logic::PersonExtension::Equip(Somebody("adam"), Collection::GetObject<Data::Hat>("straw"));
                  Finish("inn");
              },
              straw + Castaway("adam", 100, 6, 12) + inn, "adam", "adam sealed 120/120 10/14"},

             {"Willy is strong again, as he was", Willy(10, 20000), nothing, Willy(10, 2), "person_willy",
              "person_willy sealed 50/50 1/10 6/10"},
             {"but never weaker than he came", Willy(10, 19005), nothing, Willy(10, 2), "person_willy",
              "person_willy sealed 50/50 1/10 2/10"},
             {"once he has had his medicine, Adam is himself again", medicine,
              []
              {
                  Open("person_adam");
                  Open("person_weak_adam");
                  Finish("forage_adams_medicine");
              },
              medicine, "person_weak_adam", "person_weak_adam locked 50/50 0/0"},
             {"a building that was done turns into its next form",
              hut + Building("mill", 1, 10, 5, "mill") + Once("hut", "<upgrade from='hut' to='mill'/>"),
              []
              {
                  Open("hut");
                  Logic::ItemExtension::ChangeToFull(Place("hut")->Amount);
                  Logic::ItemExtension::ChangeToFull(Place("hut")->Cost[0]);
              },
              hut + Building("mill", 1, 10, 5, "mill") + Once("hut", "<upgrade from='hut' to='mill'/>"), "mill", "mill open 0/10 wood 0/5"},

             {"the storehouse says how much fits", essence + Building("store", 5, 10, 5, "house"), [] { Finish("store"); },
              essence + Building("store", 5, 10, 5, "house"), "wood", "wood sealed 0/750"},
             {"the lighthouse shortens all explorations", Site("reef", 10, 5) + lighthouse, [] { Finish("build_lighthouse"); },
              Site("reef", 10, 60) + lighthouse, "reef", "reef sealed 0/10 2699s"},
             {"so do other buildings for what they speak of", Site("reef", 10, 60) + compass, [] { Finish("compass"); },
              Site("reef", 10, 60) + compass, "reef", "reef sealed 0/10 2699s"},
             {"a cellar's room stays", essence + Building("store", 5, 10, 5, "house") + cellar,
              []
              {
                  Finish("store");
                  Finish("cellar");
              },
              essence + Building("store", 5, 10, 5, "house") + cellar, "wood", "wood sealed 0/900"},
             {"the pyramid makes all buildings cheaper", hut + pyramid, [] { Finish("build_pyramid"); }, bigHut + pyramid, "hut",
              "hut sealed 0/40 wood 0/15"},
         })
    {
        Start(Compile(c.Old));
        c.Play();
        std::string save = Save();
        std::string content = Compile(c.New, 41);
        Start(content, save);
        EXPECT_EQ(Describe(c.Id), c.Expected) << c.What;
        EXPECT_TRUE(Installation::SaveLoad().IsGameDataValid(Collection::GameData())) << c.What;

        save = Save();
        Start(content, save, true);
        EXPECT_EQ(Describe(c.Id), c.Expected) << c.What << ", carried over again";
        EXPECT_TRUE(Save() == save) << c.What << ", carried over again";
    }
}

// Up to content 48 a stall beside a better mill was closed with the mill's first form. What is closed on purpose later stays so.
TEST_F(Upgrade, GivesLostWorkplacesBackOnce)
{
    std::string places = Labor("mill_1", 1) + Labor("mill_2", 2) + Labor("mill_stall", 1) + Labor("mill_3", 3);
    auto carryOver = [&](int version)
    {
        for (const char* id : {"mill_1", "mill_stall"}) Logic::LocationExtension::Lock(Place(id));
        std::string save = Save();
        Start(Compile(places, version), save);
        return Describe("mill_1") + ", " + Describe("mill_stall") + ", " + Describe("mill_3");
    };
    Start(Compile(places, 48));
    for (const char* id : {"mill_1", "mill_2", "mill_stall"}) Open(id);
    EXPECT_EQ(carryOver(49), "mill_1 locked unlimited, mill_stall open unlimited, mill_3 sealed unlimited");
    EXPECT_EQ(carryOver(50), "mill_1 locked unlimited, mill_stall locked unlimited, mill_3 sealed unlimited");
}

// The queue belongs to the passenger whom Halloween brings.
TEST_F(Upgrade, GivesWorkplacesOfASeasonBackToItsGuests)
{
    std::string places = Labor("labor_queue", 1) + Castaway("person_ghost", 50, 4, 10);
    for (bool isHere : {false, true})
    {
        Start(Compile(places, 48));
        Open("labor_queue");
        Logic::LocationExtension::Lock(Place("labor_queue"));
        if (isHere) Open("person_ghost");
        std::string save = Save();
        Start(Compile(places, 49), save);
        EXPECT_EQ(Describe("labor_queue"), isHere ? "labor_queue open unlimited" : "labor_queue locked unlimited");
    }
}

// A beach that was found before there was anything behind it.
TEST_F(Upgrade, OpensNewRoadsThroughPeople)
{
    auto want = [](const std::string& id, const std::string& triggers, const std::string& attributes = "version='41'")
    {
        return "<want id='" + id + "' " + attributes + "><trigger>" + triggers +
               "</trigger><check><locationExplored><one id='beach'/></locationExplored></check><gain><addMemory id='" + id +
               "'><one id='beach'/></addMemory></gain></want>";
    };
    std::string island = Site("beach", 10, 5) + Site("reef", 10, 5) + Castaway("adam", 50, 4, 10), beach = "<one id='beach'/>",
                adam = "<one id='adam'/>", old = want("told", beach + adam, "");
    Start(Compile(island + old));
    Open("beach");
    Open("adam");
    Logic::ItemExtension::ChangeToFull(Place("beach")->Amount);
    Logic::WantManager::TriggerWants("beach", Place("beach"));
    std::string save = Save();
    Start(Compile(island + old + want("by_place", beach) + want("by_person", adam) + want("by_both", beach + adam), 41), save);
    Place("beach")->Memory = nullptr;
    for (int day = 0; day < 2; ++day)
        for (const char* trigger : {"beach", "adam"}) Logic::WantManager::TriggerWants(trigger, Place("beach"));
    std::string told;
    for (const Text& tag : Place("beach")->Memory) told += tag.Value() + " ";
    EXPECT_EQ(told, "by_both by_person ") << "once, and nothing anew";
}

// A reward for a building and a site together, and one that is given again and again, or no more.
TEST_F(Upgrade, PaysEachWantAsOftenAsTheContentSays)
{
    auto want = [](const std::string& id, const std::string& triggers, const std::string& attributes = "")
    {
        return "<want id='" + id + "' " + attributes + "><trigger>" + triggers + "</trigger><check/><gain><itemModifier id='" + id +
               "' current='1'/></gain></want><part id='" + id + "'><amount max='99'/></part>";
    };
    std::string adam = "<one id='adam'/>", both = "<one id='hut'/><one id='reef'/>", ever = "count='infinite'",
                island = Building("hut", 1, 10, 5) + Site("reef", 10, 5) + Castaway("adam", 50, 4, 10) + want("together", both);
    Start(Compile(island + want("more", adam) + want("less", adam, ever)));
    auto* reef = As<Data::Explore>(Place("reef"));
    Open("reef");
    Logic::LockExtension::Unlock(reef->Discover);
    Logic::ItemExtension::ChangeToFull(reef->Discover->Amount);
    Logic::LocationExtension::ChangeFromDiscoverToSearch(reef);
    Finish("hut");
    std::string save = Save();
    Start(Compile(island + want("more", adam, ever) + want("less", adam), 41), save);
    for (int day = 0; day < 3; ++day)
        for (const char* trigger : {"reef", "adam"}) Logic::WantManager::TriggerWants(trigger, Place("reef"));
    EXPECT_EQ(Describe("together") + Describe("more") + Describe("less"), "together open 1/99more open 3/99less open 1/99");
}

// A meadow has something to tell also after it was found, and together with a hut that has stood for long: once each.
TEST_F(Upgrade, LetsTheMeadowGoOnTelling)
{
    auto want = [](const std::string& id, const std::string& check)
    {
        return "<want id='want_" + id + "'><trigger><one id='hut'/><one id='explore_meadow'/></trigger><check>" + check +
               "</check><gain><itemModifier id='" + id + "' current='1'/></gain></want><part id='" + id + "'><amount max='9'/></part>";
    };
    std::string island =
        Building("hut", 1, 10, 5) + Site("explore_meadow", 10, 5) + want("told", "") + want("later", "<itemAmount item='wood' max='20'/>");
    Start(Compile(island));
    Logic::ItemExtension::ChangeToFull(As<Data::Explore>(Place("explore_meadow"))->Discover->Amount);
    Finish("hut");
    std::string save = Save();
    Start(Compile(island, 41), save);
    Play("<itemModifier id='wood' current='20'/>");
    for (int day = 0; day < 3; ++day) Logic::WantManager::TriggerWants("explore_meadow", Place("explore_meadow"));
    EXPECT_EQ(Describe("told") + ", " + Describe("later"), "told open 1/9, later open 1/9");
}

TEST_F(Upgrade, FindsNoSiteTwice)
{
    std::string sites = Site("explore_bramble", 10, 5) + Site("explore_reef", 10, 5);
    Start(Compile(sites));
    for (const char* id : {"explore_bramble", "explore_reef"})
    {
        auto* site = As<Data::Explore>(Place(id));
        Open(id);
        Logic::LockExtension::Unlock(site->Discover);
        Logic::ItemExtension::ChangeToFull(site->Discover->Amount);
        Logic::LocationExtension::ChangeFromDiscoverToSearch(site);
    }
    std::string save = Save();
    Start(Compile(sites, 41), save);
    EXPECT_FALSE(Logic::LocationExtension::IsDiscover(As<Data::Explore>(Place("explore_reef"))));
    EXPECT_TRUE(Logic::LocationExtension::IsSearch(As<Data::Explore>(Place("explore_reef"))));
}

TEST_F(Upgrade, StartsTheStoriesThatTheGameHasReached)
{
    std::string sites, stories;
    for (const char* id :
         {"explore_meadow", "explore_strand", "explore_shop", "explore_shore", "explore_fish_race", "explore_swamp", "explore_tangle"})
        sites += Site(id, 10, 5);
    for (const char* id : {"story_pelmar_garden_unlock", "story_shop_intro", "story_fish_race_intro", "story_tangle_unlock"})
        stories += "<story id='" + std::string(id) + "'><choice/></story>";
    Start(Compile(sites));
    for (const char* id : {"explore_meadow", "explore_strand"})
        Logic::ItemExtension::ChangeToFull(As<Data::Explore>(Place(id))->Discover->Amount);
    As<Data::Explore>(Place("explore_swamp"))->Discover->Amount->RawCurrent = 8;
    std::string save = Save();
    Start(Compile(sites + stories, 41), save);
    std::string started;
    for (const Data::Story* story : Collection::GetStories()) started += story->Id.Value() + " at " + story->Location->Id.Value() + "; ";
    EXPECT_EQ(started,
              "story_pelmar_garden_unlock at explore_meadow; story_shop_intro at explore_strand; story_tangle_unlock at explore_swamp; ");
}

// Saved games may hold plain sites for friends and pirates, wants in a table of their own, the garden in a record, generated medicine
// and places to eat.
TEST_F(Upgrade, MovesLegacyRecordsToTheirPlaces)
{
    std::string adam = Castaway("adam", 50, 4, 10), spade = "<tool id='spade'><amount max='9'/></tool>";
    std::string wants = Once("reef", "") + Once("beach", "");
    Start(Compile(Site("explore_pirates", 10, 5) + adam + spade + Site("reef", 10, 5) + Site("beach", 10, 5) + wants));
    Data::GameData& game = *Collection::GameData();
    Open("adam");

    auto* pirates = As<Data::Explore>(Place("explore_pirates"));
    pirates->SlotId = 7;
    pirates->Discover->Cost = {New<Data::ItemAmount>()};
    pirates->Discover->Cost[0]->Item = Collection::GetObject<Data::Item>("wood");
    pirates->Discover->Cost[0]->Max = 33;

    auto* friends = New<Data::Explore>(*As<Data::Explore>(Place("reef")));
    friends->Id = "maud_island";
    friends->Generated = "maud";
    friends->Lock = New<Data::Lock>();
    Collection::AddObject(friends);
    Work("maud_island", "adam");

    Logic::BuffHelper::GeneratePotionBuilding(Logic::BuffHelper::HealType::Pill);
    Text pill = Collection::GetGroup<Data::Build>("build").back()->Id;
    auto* meal = New<Data::Consume>();
    meal->Id = "consume_spade";
    meal->Group = "consume";
    meal->Lock = New<Data::Lock>();
    Collection::AddObject(meal);

    game._LegacyGardenData = New<Data::GardenData>();
    game._LegacyGardenData->LevelId = 3;
    auto* told = New<Data::Want>(*Logic::Wants::GetWant("want_reef"));
    told->Amount = New<Data::Amount>();
    game.Wants.Add(told, {});
    Data::GameData* copy = GameDataSerializer().Copy(game);
    copy->WantAmounts = nullptr;
    std::string save(GameDataSerializer().Write(*copy));

    Start(Compile("<explore id='explore_pirates' type='pirate'><discover><amount max='10'/></discover></explore>" + adam + spade +
                      Site("reef", 10, 5) + Site("beach", 10, 5) + wants,
                  41),
          save);
    pirates = Collection::GetObject<Data::PirateExplore>("explore_pirates");
    ASSERT_TRUE(pirates);
    EXPECT_EQ(pirates->SlotId, 7);
    EXPECT_EQ(Describe("explore_pirates"), "explore_pirates sealed 0/10 wood 0/33");
    auto* island = Collection::GetObject<Data::FriendExplore>("maud_island");
    ASSERT_TRUE(island);
    EXPECT_EQ(island->Type, Data::ExploreType::Friend);
    EXPECT_EQ(Somebody("adam")->Assignment->Location, island);
    EXPECT_TRUE(Logic::Work::Verify(Somebody("adam")));
    EXPECT_EQ(Island::Describe(pill) + Island::Describe("consume_spade"), "gonegone");
    EXPECT_EQ(Collection::LoadGardenData("garden"), R"({"levelId": 3})");
    EXPECT_TRUE(Collection::World()->UseEssence) << "who has come so far";
    EXPECT_EQ(Logic::Wants::WantCount("reef"), 0);
    EXPECT_EQ(Logic::Wants::WantCount("beach"), 1);
    EXPECT_TRUE(Collection::GameData()->Wants.IsEmpty());
}

TEST_F(Upgrade, AsksForThingsByTheirNewNames)
{
    auto content = [](const std::string& rope)
    {
        return "<resource id='" + rope +
               "'><amount max='99'/></resource><explore id='reef'><discover><amount max='5'/><cost><itemAmount id='" + rope +
               "' max='10'/></cost></discover><search><parts><itemAmount id='" + rope +
               "' current='2'/></parts></search></explore><labor id='mill'><itemModifier id='" + rope +
               "'/><tier slots='2'/></labor><forage id='oak'><amount max='5'/><cost><itemAmount id='wood' max='3'/><itemAmount id='" +
               rope + "' max='4'/></cost></forage>";
    };
    Start(Compile(content("rope")));
    for (const char* id : {"reef", "oak"}) Open(id);
    Logic::LockExtension::Unlock(As<Data::Explore>(Place("reef"))->Discover);
    Place("oak")->Cost[0]->RawCurrent = 3;
    std::string save = Save();

    Start(Compile(content("cord"), 41), save);
    Data::Base* cord = Collection::GetObject("cord");
    EXPECT_EQ(Describe("reef"), "reef open 0/5 cord 0/10");
    EXPECT_EQ(Describe("oak"), "oak open 0/5 wood 3/3 cord 0/4");
    const Data::ItemAmount* find = As<Data::Explore>(Place("reef"))->Search->Parts[0];
    EXPECT_EQ(find->Item, cord);
    EXPECT_EQ(find->Current(), 2);
    EXPECT_EQ(As<Data::Labor>(Place("mill"))->ItemModifier->Item, cord);

    Start(Compile("<explore id='reef'><discover><amount max='5'/></discover></explore>", 41), save);
    EXPECT_EQ(Describe("reef"), "reef open 0/5") << "nothing is asked for any more";
}

// Half of the island gets other names while people are at work all over it.
TEST_F(Upgrade, LeavesNothingThatIsGone)
{
    for (uint64_t seed = 1; seed <= 50; ++seed)
    {
        Start(Shipped());
        Stir(seed);
        Settle(seed);
        std::string save = Save(), content = Renamed(seed);

        Installation::SetCookBook(nullptr);
        Installation::OpenHeap();
        Installation::SetCookBook(GameDataSerializer().Read<Data::CookBook>(content));
        auto* game = GameDataSerializer().Read<Data::GameData>(save);
        std::vector<std::pair<std::string, Data::Base*>> all;
        for (const auto& [id, object] : game->Objects) all.emplace_back(id.Value(), object);
        Installation::AfterDeserialize(game);
        Installation::SetGameData(game);
        for (const auto& [id, object] : Collection::CookBook()->Objects) all.emplace_back("the content's " + id.Value(), object);

        GameDataSerializer().Write(*game); // goes through all that hangs from the game, and marks it
        for (const auto& [id, object] : all)
            EXPECT_TRUE(object->WriteStamp != game->WriteStamp || Collection::GetObject(object->Id) == object) << id << ", seed " << seed;
        EXPECT_TRUE(Installation::SaveLoad().IsGameDataValid(game)) << "seed " << seed;
    }
}

// Whatever the player made of the island that ships: carried over, it is in order, and stays as it is.
TEST_F(Upgrade, TwiceIsTheSameAsOnce)
{
    std::string content = Shipped();
    auto carryOver = [&](const std::string& save)
    {
        Start(content, save, true);
        EXPECT_TRUE(Installation::SaveLoad().IsGameDataValid(Collection::GameData()));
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
