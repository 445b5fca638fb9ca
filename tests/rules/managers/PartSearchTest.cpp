/*
 * Sends two people to search a beach with fixed random draws and checks what they find and how the
 * story tells it. The fixture's search sends them, lets the hours pass, applies the story's
 * content as a gain and reports the change in stock. Other tests call PartSearch directly to check
 * shared pages, translation and text with markup characters in it. The beach holds few parts and
 * keeps its state between searches, so the order of searches within a test matters.
 */
#include "rules/managers/PartSearch.h"

#include "content/language/Localization.h"
#include "content/records/game/World.h"
#include "content/records/people/Person.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "engine/device/Files.h"
#include "engine/device/MemoryDisk.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/language/Gain.h"
#include "save/LanguagePack.h"
#include "support/Castaways.h"

namespace ThornwakeIsland
{

using Data::Collection;

// A discovered beach with two shells and a bell, and a search of four hours that costs 5 food.
class Searching : public Castaways
{
protected:
    Searching()
    {
        Open(Compile(R"(
            <resource id='resource_gem'><amount max='999'/></resource><resource id='unknown'><amount max='100'/></resource>
            <part id='shell'><amount max='9'/></part><part id='bell'><amount max='9'/></part>
            <person id='person_al'><skill type='explore' current='9' max='9'/></person><person id='person_bea'><skill type='explore' current='9' max='9'/></person>
            <explore id='beach'><discover><amount max='1'/><duration seconds='1'/></discover>
                <search><duration hours='4'/><cost><itemAmount id='food' max='5'/></cost>
                    <parts><itemAmount id='shell' current='2' chance='0.2'/><itemAmount id='bell' current='1' chance='0.3'/></parts></search></explore>
            <init><itemModifier id='food' current='50'/><itemModifier id='wood' current='50'/><unlock><all id='person'/><one id='beach'/></unlock><world useParts='true'/></init>)"));
        // The first trip only discovers the beach, whose discover amount is 1. After it, each trip
        // is a search.
        Search({});
    }

    // They work there once. Answers what their story hands over, and takes it: "shell 1 ".
    std::string Search(std::vector<float> draws)
    {
        for (const char* name : {"al", "bea"}) EXPECT_TRUE(Send(Who(name), "beach")) << name;
        Logic::Work::SendAll();
        // The draws are fed once both are on their way, so that they serve the search that ends in
        // the tick below.
        Engine::Random::Shared().Feed(std::move(draws));
        // Stocks are noted after departure, when the 5 food has already been paid, so the price
        // doesn't appear among the finds.
        std::map<std::string, float> before = Stocks();
        Tick(4 * 3600);
        for (Data::Story* story : Collection::GetStories())
        {
            EXPECT_EQ(story->People, (List{Who("al"), Who("bea")}));
            std::string content = story->Content.Value();
            // Only the description is kept, because IsToldInOtherWordsEachTime compares the
            // wording and not the gains.
            told.insert(content.substr(0, content.find("</description>")).substr(content.find("<description>")));
            // The find reaches the stock only when the story's content is run as a gain. The story
            // is then removed from both the collection and the beach, so that the next search
            // meets no old page.
            Logic::Gain::Parse(content, story);
            Collection::RemoveStory(story->Id);
            Logic::LocationExtension::RemoveStory(beach(), story);
        }
        std::string found;
        // The map is sorted by id, so finds are listed alphabetically whatever order they were
        // gained in: "food 7 wood 6 ".
        for (const auto& [item, stock] : Stocks())
            if (stock != before[item]) found += item + " " + std::to_string(int(stock - before[item])) + " ";
        return found;
    }

    static std::map<std::string, float> Stocks()
    {
        std::map<std::string, float> stocks;
        for (const char* item : {"food", "wood", "resource_gem", "unknown", "shell", "bell"}) stocks[item] = Stock(item);
        return stocks;
    }
    std::set<std::string> told; // how the stories began
    static Data::Explore* beach() { return Collection::GetObject<Data::Explore>("beach"); }
};

TEST_F(Searching, FindsAPartElseGemsElseResources)
{
    struct Case
    {
        std::vector<float> Draws; // a look each, then gems or not, and how many
        const char* Found;
    };
    // The cases run on one beach and use it up. The results fit stacked ranges: shell below 0.2
    // and bell from there to 0.2 + 0.3 = 0.5. In the second case 0.6 misses and 0.4 finds the
    // bell; in the third the bell is gone, so 0.4 misses too and gems are tried. The last case
    // takes the second shell.
    for (const Case& c : {
             Case{{0.1f}, "shell 1 "},
             Case{{0.6f, 0.4f}, "bell 1 "},
             Case{{0.4f, 0.9f, 0.04f, 0.5f}, "resource_gem 10 "},
             Case{{0.4f, 0.9f, 0.06f, 0, 0.5f, 0.5f, 0, 1, 0}, "food 7 wood 6 "},
             Case{{0.7f, 0}, "shell 1 "},
         })
        EXPECT_EQ(Search(c.Draws), c.Found);
    EXPECT_FALSE(Send(Who("al"), "beach")) << "nothing is left to find";
    // Five searches at 5 food each take 25 from 50, and the fourth case gave 7 back, which makes
    // 32.
    EXPECT_EQ(Describe("food"), "food open 32/100") << "each search has its price";
}

TEST_F(Searching, SharesAPageUntilSomebodyReadsIt)
{
    // Calls the search directly for one person, without travel, cost or passing time.
    auto find = [](const char* who, float draw)
    {
        Engine::Random::Shared().Feed({draw});
        Logic::PartSearch::Search(beach(), {Who(who)});
    };
    // Three finds go onto one unread page. Al finds twice but is listed once, and reading the page
    // hands over all three parts.
    find("al", 0.1f), find("bea", 0.1f), find("al", 0.4f);
    ASSERT_EQ(Collection::GetStoryCount(), 1);
    Data::Story* story = Collection::GetStories()[0];
    EXPECT_EQ(story->People, (List{Who("al"), Who("bea")}));
    Logic::Gain::Parse(story->Content.Value(), story);
    EXPECT_EQ(Stock("shell"), 2);
    EXPECT_EQ(Stock("bell"), 1);

    // Once the page is no longer new, the next find must open a second one instead of changing
    // what was already read.
    story->IsNew = false;
    find("al", 0.1f);
    EXPECT_EQ(Collection::GetStoryCount(), 2);
}

TEST_F(Searching, IsToldInTheLanguageOfWhoReadsIt)
{
    Engine::Random::Shared().Feed({0.1f});
    Logic::PartSearch::Search(beach(), {Who("al")});
    Data::Story* story = Collection::GetStories()[0];
    auto translate = [&](const char* language)
    {
        Localization::SetLanguage(language);
        Logic::PartSearch::Translate(story);
        return story->Telling.Value();
    };
    std::string english = story->Telling.Value(), french = translate("fr");
    // Translating there and back must give the identical English text, so the wording chosen at
    // first has to be remembered.
    EXPECT_NE(french.find("pièce"), french.npos) << french;
    EXPECT_EQ(translate("en"), english);
    // Running the French telling still hands over the shell, so translation must leave the gain
    // inside the text intact.
    Logic::Gain::Parse(french, story);
    EXPECT_EQ(Stock("shell"), 1);

    story->Telling = Text();
    EXPECT_EQ(translate("fr"), "") << "what was taken isn't handed over again";
    // The language is shared by the whole program, so it is set back for the tests that follow.
    Localization::SetLanguage("en");
}

TEST_F(Searching, IsToldInOtherWordsEachTime)
{
    // The draws are the same in each round, so the wording can't depend on them alone. Told is a
    // set, and a repeated opening would not be counted twice.
    for (int i = 0; i < 3; ++i) Search({0.4f, 0.9f, 0.06f, 0, 0.5f, 0.5f, 0, 1, 0});
    EXPECT_EQ(told.size(), 3u);
}

TEST_F(Searching, LosesNothingToTheWordsOfALanguage)
{
    Engine::MemoryDisk disk;
    Engine::Files::SetDisk(&disk);
    Data::LocalizationData table;
    table.DataVersion = Localization::CurrentVersion();
    table.Revision = 999;
    // These words contain a bare ampersand and a tag that is never closed. The story's content is
    // parsed as XML, so they would break it, and the shell would be lost, if they went in
    // unescaped.
    table.Entries = {{337, "Found <b>& kept"}, {340, "a part"}, {2539, "Mine & yours"}};
    Engine::Files::WriteWhole(Localization::CacheFile("en"), LanguagePack::Write(table));
    Localization::SetLanguage("en", true);
    // Makes sure that the prepared table is really in use, otherwise the search below would prove
    // nothing.
    EXPECT_EQ(Localization::Get(2539), "Mine & yours");
    EXPECT_EQ(Search({0.1f}), "shell 1 ");
    // The disk is a local variable, so it is taken out of use before it goes away. Loading the
    // language again then replaces the prepared words.
    Engine::Files::SetDisk(nullptr);
    Localization::SetLanguage("en", true);
}

}
