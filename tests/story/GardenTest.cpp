#include "story/Garden.h"

#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "story/StoryBook.h"
#include "story/StoryChoice.h"
#include "story/StoryManager.h"
#include "story/StoryPage.h"
#include "support/Island.h"

namespace ThornwakeIsland
{

using Data::Collection;

// Two gardens, one after the other.
static constexpr const char* GardenStories = R"(
    <story id="greenhouse">
      <choice><garden>
        <iconInfo><icon id="snowman"/></iconInfo><levels type="winter" id="first"/>
        <win><story><description>Won</description><choice><garden>
            <iconInfo><icon id="snowman"/></iconInfo><levels type="Winter" id="second"/>
            <win><story><description>Won again</description><choice/></story></win>
            <lose><story><description>Left</description><choice/></story></lose>
        </garden></choice></story></win>
        <lose/>
      </garden></choice>
    </story>)";

class StoryGardens : public Island
{
protected:
    StoryGardens() : content(Compile(GardenStories))
    {
        Garden::onGardenStart.Add(&manager, [this](const std::shared_ptr<Garden>& begun) { garden = begun; });
        Start(content);
        StoryManager::CreateStory("greenhouse", nullptr);
        manager.Serve();
        Answer();
    }

    void Answer()
    {
        manager.Current()->Page()->Choices[0]->Select();
        manager.Serve();
    }

    void ComeBack()
    {
        std::string save = Save();
        manager.Unload();
        Start(content, save);
        manager.Serve();
    }

    std::string Text()
    {
        manager.Serve();
        return manager.Current()->Page()->Blocks.at(0).text;
    }

    std::string content;
    StoryManager manager;
    std::shared_ptr<Garden> garden;
};

TEST_F(StoryGardens, KeepTheirStateInTheStory)
{
    EXPECT_EQ(garden->GroupId, "first");
    EXPECT_TRUE(garden->Start().IsAbsent());
    garden->Save("<half & ]]> done>");

    ComeBack();
    EXPECT_EQ(garden->Start(), "<half & ]]> done>");
    EXPECT_FALSE(garden->LevelComplete("next level", false));
    EXPECT_TRUE(garden->LevelComplete("", true));
    EXPECT_EQ(Text(), "Won");
    ComeBack();
    EXPECT_EQ(Text(), "Won") << "not the last bed again";

    Answer();
    EXPECT_EQ(garden->GroupId, "second") << "not the levels of the first one again";
    EXPECT_TRUE(garden->Start().IsAbsent());
    garden->End("later", false);
    EXPECT_EQ(Text(), "Left");
}

}
