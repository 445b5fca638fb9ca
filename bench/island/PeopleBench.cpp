#include "Measure.h"

#include "content/records/people/Person.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "island/people/PeopleView.h"
#include "rules/helpers/LockExtension.h"
#include "scenes/Register.h"
#include "scenes/island/Canvases.h"
#include "ui/views/GameMember.h"

using namespace Engine;
using namespace ThornwakeIsland;

// Everybody who can live on the island is free. The gallery brings the game.
MEASURE(People)
{
    RegisterScenes();
    Stage stage;
    stage.Load("gallery");
    for (Data::Person* person : Data::Collection::GetGroup<Data::Person>("person")) Logic::LockExtension::Unlock(person);
    stage.Add("island", [](Node& root) { IslandScreen::AddPeople(root, {}); });
    PeopleView& people = *GameMember::Find<PeopleView>();
    people.Init();
    people.Load();
    people.SetShowBottomCard(true);
    stage.Run(60); // until the question of the gallery has gone, whose price is written each second

    auto layOut = [&]
    {
        people.Refresh();
        people.OnLateFrame();
    };
    Bench::AtMost("the stack of people laid out anew", Bench::Milliseconds(layOut), "ms", 0.006);
    Bench::AtMost("what that allocates", Bench::Allocations(layOut), "times", 0);
    Bench::AtMost("a frame of it at rest", Bench::Milliseconds([&] { stage.Step(); }), "ms", 0.2);
    Bench::AtMost("what it allocates then", Bench::Allocations([&] { stage.Step(); }), "times", 0);
    Bench::AtMost("leafing on to the next card", Bench::Milliseconds([&] { people.CycleRight(), layOut(); }), "ms", 0.8);
}
