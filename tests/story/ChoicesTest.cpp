#include "content/reading/Xml.h"
#include "content/records/Amount.h"
#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "rules/language/CostGain.h"
#include "rules/stories/StoryReward.h"
#include "story/ChoiceHandler.h"
#include "story/StoryPart.h"
#include "story/StoryWriter.h"
#include "support/Storytellers.h"

namespace ThornwakeIsland
{

namespace Flag = ChoiceType;

class Choices : public Storytellers
{
protected:
    // A page that has these children.
    std::shared_ptr<StoryPage> Write(const std::string& children)
    {
        Engine::Time::clock.Advance(1);
        auto document = std::make_shared<pugi::xml_document>(Data::Factory::CreateXmlDocument("<story id='page'>" + children + "</story>"));
        return StoryPart::Interpret({document, document->document_element()}, writer, handler, nullptr);
    }

    StoryWriter writer;
    ChoiceHandler handler;
};

TEST_F(Choices, AreWhatTheirElementSays)
{
    struct Row
    {
        const char* Choice;
        int Type;
        const char* Next; // the element that is read then, or the id of a shortcut
        int Look;
        const char* Text;
    };
    const char* exit = "<i><b><sprite name=icons_exit_log></b></i><space=5>";
    std::string leave = std::string(exit) + "Go", bare = exit;
    const Row rows[] = {
        {"", Flag::End, "", Flag::End, bare.c_str()},
        {"<title>Go</title>", Flag::End, "", Flag::End, leave.c_str()},
        {"<title>Go</title><end noIcon=''/>", Flag::End | Flag::NoIcon, "", Flag::End, "Go"},
        {"<title i18n='0'>Go <b>on</b></title><continue/>", Flag::Continue, "page", Flag::Default, "Go on"},
        {"<story id='s'/><fight id='f'/>", Flag::Story | Flag::Fight, "s", Flag::Fight, ""},
        {"<fight id='f'/><end/>", Flag::Fight | Flag::End, "", Flag::End, bare.c_str()},
        {"<end/><fight id='f'/>", Flag::Fight, "f", Flag::Fight, ""},
        {"<escape/><story id='s'/>", Flag::Escape | Flag::Story, "page", Flag::Escape, ""},
        {"<garden id='g'/>", Flag::Garden, "g", Flag::Default, ""},
        {"<shortcut id='there'/>", Flag::Shortcut, "there", Flag::Default, ""},
        {"<shortcut/>", Flag::Shortcut, "", Flag::Default, ""},
        {"<huntEnd type='Gem' chance='1' amount='3' id=''/>", Flag::HuntEnd | Flag::End, "page", Flag::End, bare.c_str()},
        {"<title>Go</title><continue/><ad removable=''/>", Flag::Continue | Flag::Ad | Flag::RemovableAd, "page", Flag::Default,
         "Go<space=5><b><sprite name=general_button_playg></b>"},
        {"<continue/><gain/>", Flag::Continue | Flag::Gain, "page", Flag::Default, ""},
        {"<continue/><cost><itemModifier id='resource_food' current='-5'/></cost>", Flag::Continue | Flag::Cost, "page", Flag::Default,
         "\n 5 <b><i><sprite name=\"\"></i></b>"},
        {"<continue/><cost><itemModifier id='resource_food' current='-999'/></cost>", Flag::Continue | Flag::Cost, "page", Flag::Default,
         "\n <color=#b23539>999 <b><i><sprite name=\"\"></i></b></color>"},
        {"<continue/><cost><itemModifier id='key_post_office' current='-5'/></cost>", Flag::Continue | Flag::Cost, "page", Flag::Disabled,
         ""},
    };
    for (const Row& row : rows)
    {
        std::shared_ptr<StoryChoice> choice = Write(std::string("<choice>") + row.Choice + "</choice>")->Choices.at(0);
        EXPECT_EQ(choice->type, row.Type) << row.Choice;
        EXPECT_EQ(choice->look.Type, row.Look) << row.Choice;
        EXPECT_EQ(choice->look.RefinedText, row.Text) << row.Choice;
        auto* next = choice->GetContent<StoryElement>(ChoiceHandler::NEXT);
        auto* shortcut = choice->GetContent<std::string>(ChoiceHandler::SHORTCUT);
        EXPECT_EQ(shortcut ? *shortcut : next ? next->Node.attribute("id").value() : "", row.Next) << row.Choice;
    }
}

TEST_F(Choices, TellWhetherTheyCanBePaidNow)
{
    auto page = Write("<choice><continue/><cost><itemModifier id='resource_food' current='-5'/></cost></choice>");
    StoryChoice& choice = *page->Choices[0];
    auto isRed = [&]
    {
        choice.Refresh(); // as its button does when a stock has changed
        return choice.look.RefinedText.find("<color") != std::string::npos;
    };
    Data::Amount& food = *Data::Collection::GetObject<Data::Item>("resource_food")->Amount;
    const float before = food.Current();
    EXPECT_FALSE(isRed());
    food.RawCurrent = 0;
    EXPECT_TRUE(isRed());
    food.RawCurrent = before;
    EXPECT_FALSE(isRed());
}

TEST_F(Choices, OnePageIsNeverTooDear)
{
    std::string dear = "<choice><continue/><cost><itemModifier id='resource_food' current='-999'/></cost></choice>";
    std::string cheap = "<choice><continue/><cost><itemModifier id='resource_food' current='-5'/></cost></choice>";
    auto countFree = [&](const std::string& choices)
    {
        std::shared_ptr<StoryPage> page = Write(choices);
        writer.EndPage();
        return std::ranges::count_if(
            page->Choices, [](auto& choice)
            { return !(*choice->template GetContent<std::shared_ptr<Logic::CostGain>>(ChoiceHandler::COST_GAIN))->HasCost; });
    };
    EXPECT_EQ(countFree(dear), 1);
    EXPECT_EQ(countFree(dear + dear), 1);
    EXPECT_EQ(countFree(dear + cheap), 0);
    EXPECT_EQ(countFree(dear + "<choice/>"), 1) << "the free one";

    std::shared_ptr<StoryPage> page = Write(dear);
    writer.EndPage();
    page->Choices[0]->Refresh();
    EXPECT_EQ(page->Choices[0]->look.Type, Flag::Default);
    EXPECT_EQ(page->Choices[0]->look.RefinedText, "") << "no price";
}

TEST_F(Choices, CarryWhatOtherFeaturesLookFor)
{
    auto page = Write("<choice><meta key='pirates' value='3'/><meta value='unnamed'/></choice><choice/>");
    StoryChoice &pirate = *page->Choices[0], &plain = *page->Choices[1];
    EXPECT_EQ(std::any_cast<StoryChoice::Attributes>(pirate.GetMeta("pirates")), (StoryChoice::Attributes{{"value", "3"}}));
    EXPECT_FALSE(pirate.GetMeta("other").has_value());

    auto saysWhy = [](StoryChoice& choice)
    {
        try
        {
            choice.GetMeta("pirates");
        }
        catch (const std::runtime_error& error)
        {
            return std::string(error.what());
        }
        return std::string();
    };
    EXPECT_EQ(saysWhy(plain), "Meta doesn't exist");
    EXPECT_EQ(saysWhy(*handler.Create("a title", Flag::End)), "Content is not Dictionary<string, object>");
}

TEST(StoryReward, IsDrawnBelowItsUpperBound)
{
    struct Row
    {
        int Min, Max;
        double Factor;
        int Least, Most;
    };
    for (const Row& row : {Row{5, 10, 1, 5, 9}, Row{3, 3, 1.5, 4, 4}, Row{1, 3, 0.5, 0, 0}})
        for (float chance : {0.f, 1.f})
        {
            Engine::Random::Shared().Feed({chance});
            EXPECT_EQ((StoryRangedRewardItem{.Min = row.Min, .Max = row.Max}.Get(row.Factor).Amount), chance == 0 ? row.Least : row.Most);
        }
    StoryRewardItem gems{.Type = StoryRewardType::Gem, .Chance = 50, .Amount = 3};
    EXPECT_EQ(gems.ToString(), "[HuntRewardItem] Type: Gem, Chance: 50, Amount: 3, Id:");
}

}
