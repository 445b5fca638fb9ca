#include "island/camp/CampView.h"
#include "content/records/places/Build.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "engine/draw/Image.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/managers/BuildManager.h"
#include "scenes/Subjects.h"
#include "scenes/island/Canvases.h"
#include "scenes/templates/Effects.h"
#include "support/Island.h"
#include "ui/views/GameMember.h"

#include <fmt/format.h>
#include <sstream>

using namespace Engine;

namespace ThornwakeIsland
{

using Data::Build;
using Data::Collection;

// A fire, two levels of a house, a cellar that nobody sees, and a shed that was given no plot.
class Camp : public Island
{
protected:
    Camp()
    {
        RegisterTemplates();
        auto build = [](const char* id, const char* line, int level, bool isVisible)
        {
            return fmt::format(
                "<build id='{0}'><tier id='{1}' level='{2}' visible='{3}'/><amount max='9'/><iconInfo><icon id='{0}'/></iconInfo></build>",
                id, line, level, isVisible);
        };
        content =
            Compile(build("build_campfire", "fire", 1, true) + build("build_house_1", "house", 1, true) +
                        build("build_house_2", "house", 2, true) + build("cellar", "cellar", 1, false) + build("shed", "shed", 1, true),
                    40, 1, {},
                    "<camp><object name='build_campfire' x='100' y='300' width='32' height='32'/>"
                    "<object name='build_house_1' x='60' y='200' width='64' height='64'/>"
                    "<object name='build_house_2' x='60' y='200' width='64' height='64'/>"
                    "<object name='cellar' x='10' y='10' width='32' height='32'/></camp>");
        Start(content);
        Collection::AddIcons();
        stage.Add("island",
                  [](Node& root)
                  {
                      IslandScreen::AddCamp(root, {});
                      AddEffects(root);
                  });
        camp = GameMember::Find<CampView>();
        Load();
    }

    void Load()
    {
        buildings.Load();
        camp->Load();
        stage.Step();
    }

    void Finish(const std::string& names)
    {
        std::istringstream ids(names);
        for (std::string id; ids >> id;) Logic::ItemExtension::ChangeToFull(Collection::GetObject<Build>(id)->Amount);
        camp->Refresh();
        stage.Step();
    }

    std::string Standing() const
    {
        std::string names;
        for (CampItemView* view : camp->Object->AllBelow<CampItemView>()) names += view->Model()->Id.Value() + " ";
        return names;
    }

    bool IsSeen(const char* id) const { return camp->Get(Collection::GetObject<Build>(id))->image->Enabled(); }
    size_t Clouds() const
    {
        size_t count = 0;
        for (CampItemView* view : camp->Object->AllBelow<CampItemView>()) count += view->image->Object->LiveChildren().size();
        return count;
    }

    Stage stage;
    Logic::BuildManager buildings;
    CampView* camp = nullptr;
    std::string content;
};

TEST_F(Camp, ShowsTheHighestLevelOfWhatIsFinished)
{
    struct Step
    {
        const char* Finished;
        const char* Standing; // from back to front
    };
    for (const Step& step : {
             Step{"", ""},
             Step{"build_campfire", "build_campfire "},
             Step{"cellar shed", "build_campfire "},
             Step{"build_house_1", "build_house_1 build_campfire "},
             Step{"build_house_2", "build_house_2 build_campfire "},
         })
    {
        Finish(step.Finished);
        EXPECT_EQ(Standing(), step.Standing) << step.Finished;
    }
    EXPECT_EQ(camp->Get(Collection::GetObject<Build>("build_house_2"))->Object->Position(), Vec2(60, 416 - 200));

    Collection::RemoveObject(Collection::GetObject<Build>("build_house_2"));
    EXPECT_EQ(Standing(), "build_campfire ");
}

TEST_F(Camp, ShowsABuildingAsItsSeasonHasIt)
{
    static Sprite festive;
    festive.Name = "build_house_1_halloween";
    festive.Size = {32, 32};
    Collection::AddIcons({&festive});
    Finish("build_house_1");
    CampItemView* house = camp->Get(Collection::GetObject<Build>("build_house_1"));
    EXPECT_EQ(house->image->Picture->Name, "build_house_1");
    Collection::Flavor = "halloween";
    Finish("");
    EXPECT_EQ(house->image->Picture, &festive);
    Collection::Flavor.clear();
    Finish("");
    EXPECT_EQ(house->image->Picture->Name, "build_house_1");
}

TEST_F(Camp, LetsNewBuildingsAppearInDust)
{
    Finish("build_campfire");
    EXPECT_FALSE(IsSeen("build_campfire"));
    EXPECT_EQ(Clouds(), 1);
    stage.Run(0.6);
    EXPECT_TRUE(IsSeen("build_campfire"));
    EXPECT_EQ(Clouds(), 1);
    stage.Run(2.5);
    EXPECT_EQ(Clouds(), 0);

    // Not those that a game begins with. One that goes in the middle of its dust leaves none behind.
    Finish("build_house_1");
    std::string save = Save();
    camp->Unload();
    Start(content, save);
    Load();
    EXPECT_EQ(Standing(), "build_house_1 build_campfire ");
    EXPECT_TRUE(IsSeen("build_campfire") && IsSeen("build_house_1"));
    EXPECT_EQ(Clouds(), 0);
}

}
