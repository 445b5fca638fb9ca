#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "engine/draw/Camera.h"
#include "rules/shop/ShopManager.h"
#include "scenes/templates/Dialogs.h"
#include "story/StoryBook.h"
#include "story/StoryChoice.h"
#include "story/StoryManager.h"
#include "story/StoryPage.h"
#include "support/Island.h"

namespace ThornwakeIsland
{

using Data::Collection;

// A choice costs 40 wood, which the player has to buy first.
class Purchase : public Island
{
protected:
    Purchase()
    {
        Start(Compile(R"(
            <resource id='resource_gem'><amount current='20' max='99'/></resource><resource id='resource_wood'><amount max='99'/></resource>
            <shopItem id='wood_offer' type='resource'><cost><itemModifier id='resource_gem' current='-10'/></cost>
                <gain id='resource_wood' value='40'><itemModifier id='resource_wood' current='40'/></gain></shopItem>
            <story id='gate'>
              <choice><cost><itemModifier id='resource_wood' current='-40'/></cost><gain><itemModifier id='food' current='1'/></gain>
                <story id='inside'><choice/></story></choice>
              <choice/>
            </story>)"));
        ShopManager::Load();
        stage.Add("game",
                  [](Engine::Node& root)
                  {
                      root.AddChild("camera").Add<Engine::Camera>();
                      AddDialogs(root);
                  });
        StoryManager::CreateStory("gate", nullptr);
        manager.Serve();
    }

    void Answer(size_t choice)
    {
        manager.Current()->Page()->Choices.at(choice - 1)->Select();
        stage.Run(0.6);
    }

    // Wood, food and the story that is told.
    std::string Outcome()
    {
        manager.Serve();
        auto stock = [](const char* id) { return std::to_string(int(Collection::GetObject<Data::Item>(id)->Amount->Current())); };
        return stock("resource_wood") + " " + stock("food") + (manager.Current() ? " told" : "");
    }

    Engine::Stage stage;
    StoryManager manager;
};

TEST_F(Purchase, OfWhatAChoiceLacksTakesIt)
{
    Answer(1);
    EXPECT_EQ(Outcome(), "0 0 told");
    stage.Tap(*stage.Find("missing/body/foot/buy"));
    stage.Run(0.6);
    EXPECT_EQ(Outcome(), "0 1 told") << "paid once, and on to the next page";
    Answer(1);
    EXPECT_EQ(Outcome(), "0 1");
}

TEST_F(Purchase, IsOfferedNoMoreWhenTheStoryHasEnded)
{
    Answer(1);
    EXPECT_TRUE(stage.Sees("missing/body/foot/buy"));
    Answer(2); // a second finger
    EXPECT_FALSE(stage.Sees("missing"));
    EXPECT_EQ(Outcome(), "0 0");
}

}
