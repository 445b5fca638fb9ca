#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "rules/language/Gain.h"
#include "support/Island.h"
#include "ui/motion/AnimationSequence.h"
#include "ui/views/BasicView.h"
#include "ui/views/GameMember.h"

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
