#include "rules/stories/Prizes.h"

#include "content/language/Localization.h"
#include "content/reading/Factory.h"
#include "content/reading/Xml.h"
#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "rules/shop/ShopManager.h"
#include "rules/stories/StoryTemplate.h"
#include "support/Island.h"

#include <cmath>

namespace ThornwakeIsland
{

using Data::Collection;
using enum StoryRewardType;

class PrizesOfStories : public Island
{
protected:
    PrizesOfStories()
    {
        Start(Compile(R"(
            <resource id='resource_gem'><amount max='9999'/></resource><resource id='resource_food'><amount max='300'/></resource>
            <part id='part_bell'><amount max='9'/></part>)"));
    }
    ~PrizesOfStories() override { Localization::SetLanguage("en"); }

    static Data::Amount& Stock(const char* id) { return *Collection::GetObject<Data::Item>(id)->Amount; }
};

TEST_F(PrizesOfStories, ComeAsGemsWhereTheStoreIsFull)
{
    const auto* food = Collection::GetObject<Data::Resource>("resource_food");
    Stock("resource_food").RawCurrent = 280;
    Prizes::Give({.Type = Resource, .Amount = 60, .Id = "resource_food"}, "Hunt");
    const float worth = -ShopManager::CalculateCost(40, food);
    EXPECT_EQ(Stock("resource_food").Current(), 300);
    EXPECT_GE(worth, 1);
    EXPECT_EQ(Stock("resource_gem").Current(), std::floor(worth));
    Prizes::Give({.Type = Part, .Amount = 2, .Id = "part_bell"}, "Hunt");
    EXPECT_EQ(Stock("part_bell").Current(), 2);
}

// A fight may begin in one language, be saved, and end in another.
TEST_F(PrizesOfStories, AreNamedInTheLanguageOfWhoReadsThem)
{
    constexpr int ExploreFirst = 644, HealingPotion = 154;
    pugi::xml_document story = Data::Factory::CreateXmlDocument("<story><description i18n='644'/></story>");
    StoryTemplate::Fill(story, "0", Prizes::Describe({.Type = Potion, .Amount = 3}, "3"));
    pugi::xml_document saved = Data::Factory::CreateXmlDocument(Data::Factory::CreateXmlString(story.first_child()));
    std::string before;
    for (const char* language : {"en", "de"})
    {
        Localization::SetLanguage(language);
        std::string text = StoryTemplate::TextOf(saved.first_child().first_child());
        EXPECT_EQ(text, Localization::Format(ExploreFirst, {"3x " + Localization::Get(HealingPotion)}));
        EXPECT_NE(text, before);
        before = text;
    }
}

}
