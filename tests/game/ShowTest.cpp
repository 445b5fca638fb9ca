#include "content/records/recipes/ShopItem.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "rules/language/Gain.h"
#include "support/Island.h"
#include "ui/game/Game.h"
#include "ui/motion/AnimationSequence.h"
#include "ui/views/BasicView.h"
#include "ui/views/GameMember.h"

#include <map>

namespace ThornwakeIsland
{

using Data::Collection;
using Logic::Gain;

// What rules want shown.
class Shown : public Island
{
protected:
    Shown()
    {
        Start(Compile("<resource id='rope'><amount max='10'/></resource><person id='eve'/><build id='hut'/>"
                      "<explore id='beach'><discover><duration seconds='10'/></discover></explore>"));
    }
};

// Stands for the resource bar.
struct Counters : BasicView
{
    int Refreshes = 0;

    void OnCreate() override { GameMember::Join(Place::ResourcesView, this); }
    void Refresh() override { ++Refreshes; }
};

TEST_F(Shown, AreSeenOnceTheViewHasPlayedWhatCameBefore)
{
    Play("<unlock><one id='rope'/></unlock>"); // of new things the bar hears at once
    Engine::Stage stage;
    Counters* counters = nullptr;
    stage.Add("screen",
              [&](Engine::Node& screen)
              {
                  screen.Add<AnimationSequence>();
                  counters = &screen.Add<Counters>();
              });
    AnimationSequence::Wait(counters, 1);
    Play("<itemModifier id='rope' current='3'/>");
    Gain::IsNew = false;
    Play("<itemModifier id='rope' current='1'/>"); // as for a new game
    Gain::IsNew = true;
    stage.Run(1.1);
    EXPECT_EQ(counters->Refreshes, 0);
    stage.Run(0.3);
    EXPECT_EQ(counters->Refreshes, 1);
}

// Each view once, in the order in which they were asked for.
TEST_F(Shown, AreSeenOnAllViewsThatHaveThem)
{
    Engine::Stage stage;
    std::map<const BasicView*, std::string> names;
    stage.Add("screen",
              [&](Engine::Node& screen)
              {
                  for (auto [place, name] : {std::pair{Place::BuildView, "buildings"},
                                             {Place::ExploreView, "map"},
                                             {Place::ResourcesView, "bar"},
                                             {Place::PeopleView, "people"},
                                             {Place::RehabView, "beds"},
                                             {Place::ShopView, "shop"}})
                  {
                      BasicView& view = screen.AddChild(name).Add<BasicView>();
                      GameMember::Join(place, &view);
                      names[&view] = name;
                  }
              });
    std::vector<std::string> views;
    Data::Base *rope = Collection::GetObject("rope"), *eve = Collection::GetObject("eve");
    for (const BasicView* view : Game::GetGroupsToBeRefreshed({rope, rope, eve})) views.push_back(names[view]);
    EXPECT_EQ(views, (std::vector<std::string>{"buildings", "map", "bar", "people", "beds", "shop"}));
    std::vector<BasicView*> ofParcel = Game::GetGroupsToBeRefreshed({New<Data::ShopItem>()});
    ASSERT_EQ(ofParcel.size(), 1);
    EXPECT_EQ(names[ofParcel.front()], "shop");
}

static Engine::Routine Note(bool* hasCome)
{
    *hasCome = true;
    co_return;
}

// Only new places fly to their dials. Whoever is found somewhere comes by themselves.
TEST_F(Shown, HoldNothingUpForPeopleWhoAreFound)
{
    Engine::Stage stage;
    stage.Add("screen", [](Engine::Node& screen) { screen.Add<AnimationSequence>(); });
    Data::Base* beach = Collection::GetObject("beach");
    for (auto [found, isHeldUp] : {std::pair{"eve", false}, {"hut", true}})
    {
        Gain::Parse("<gain><unlock><one id='" + std::string(found) + "'/></unlock></gain>", beach);
        bool isNext = false;
        AnimationSequence::Add(nullptr, Note(&isNext));
        stage.Run(0.6); // dials close first
        EXPECT_EQ(isNext, !isHeldUp) << found;
    }
}

}
