#include "content/records/Amount.h"
#include "content/records/places/Explore.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "engine/device/Preferences.h"
#include "engine/draw/Camera.h"
#include "engine/draw/pictures/Assets.h"
#include "events/isles/SequelManager.h"
#include "island/map/ExploreMapView.h"
#include "rules/helpers/LockExtension.h"
#include "scenes/Subjects.h"
#include "scenes/island/Canvases.h"
#include "support/Island.h"
#include "ui/game/Game.h"
#include "ui/views/GameMember.h"

using namespace ThornwakeIsland;
using namespace Engine;
using Data::Collection;

namespace
{

// A map, and perhaps another island beyond its edge.
class Sequel : public Island
{
protected:
    void Begin(bool isThere)
    {
        const char* place = "<explore id='explore_pi2'><discover><amount max='3'/></discover></explore>"
                            "<story id='story_pelmar_island_2_post_release'><page><text>Look!</text></page></story>";
        Start(Compile(std::string("<explore id='explore_palms'><discover><amount max='3'/></discover></explore>"
                                  "<init><unlock><one id='explore_palms'/></unlock></init>") +
                          (isThere ? place : ""),
                      40, 1,
                      "<map><objectgroup name='fixedSlots'><object name='explore_palms' x='700' y='1300'/>"
                      "<object name='explore_pi2' x='1480' y='1480'/></objectgroup></map>"));
        RegisterTemplates();
        stage.Restart();
        stage.Add("island",
                  [](Node& root)
                  {
                      IslandScreen::Cameras cameras{&root.AddChild("main").Add<Camera>(), &root.AddChild("map").Add<Camera>(), nullptr};
                      IslandScreen::AddMap(root, cameras);
                  });
        GameMember::InitAll();
        GameMember::LoadAll();
        sequel = SequelManager::instance.Get();
        sequel->mapBefore = Assets::Texture("pictures/map.png");
        sequel->mapAfter = Assets::Texture("map_after.png"); // any other
        Game::OnGameChanged.Raise(true);
        stage.Run(1);
    }

    // Which of its pictures lies over the map.
    const Texture* Picture()
    {
        std::vector<MapChunk> chunks;
        sequel->DrawIsland(chunks);
        return chunks.empty() ? nullptr : chunks.front().Picture;
    }

    Stage stage;
    SequelManager* sequel = nullptr;
};

}

TEST_F(Sequel, IsShownOnceToWhoHasComeFarEnough)
{
    Begin(true);
    EXPECT_TRUE(sequel->HasFow());
    EXPECT_FALSE(Picture());

    Collection::GetObject<Data::Explore>("explore_palms")->Discover->Amount->RawCurrent = 1;
    stage.Run(1);
    EXPECT_TRUE(sequel->ShouldShow());
    EXPECT_EQ(Picture(), sequel->mapBefore);
    EXPECT_TRUE(GameMember::Find<ExploreMapView>()->IsOpen());
    stage.Run(6);
    EXPECT_FALSE(sequel->ShouldShow());
    EXPECT_FALSE(GameMember::Find<ExploreMapView>()->IsOpen());
    ASSERT_EQ(Collection::GetStoryCount(), 1);
    EXPECT_TRUE(Logic::LockExtension::IsLocked(Collection::GetObject("explore_pi2"))) << "nobody can go there";

    Play("<pelmar2Seen/>");
    stage.Run(0.5);
    EXPECT_EQ(Picture(), sequel->mapAfter);
    EXPECT_TRUE(sequel->button->IsActive());
    Play("<pelmar2Playing/>");
    EXPECT_EQ(Picture(), sequel->mapAfter);
    EXPECT_FALSE(sequel->button->IsActive());
}

TEST_F(Sequel, RestsWhereThereIsNoneYet)
{
    for (bool isThere : {false, true})
    {
        Begin(isThere);
        Preferences::Set("pi2_show_new", 1); // it was about to be shown
        stage.Run(1);
        EXPECT_FALSE(sequel->ShouldShow()) << "the map would follow no finger";
        EXPECT_FALSE(Picture());
    }
}
