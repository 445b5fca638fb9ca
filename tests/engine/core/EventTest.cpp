#include "engine/core/Event.h"
#include "engine/core/Stage.h"

#include <gmock/gmock.h>
#include <stdexcept>

using namespace Engine;
using testing::ElementsAre;

namespace
{
std::vector<std::string> heard;

std::vector<std::string> Heard()
{
    return std::exchange(heard, {});
}

struct View : Trackable
{
    explicit View(std::string name) : Name(std::move(name)) {}
    virtual void OnUpdate() { heard.push_back(Name + " updates"); }
    void Refresh() { heard.push_back(Name + " refreshes"); }
    void Refresh(int count) { heard.push_back(Name + " refreshes " + std::to_string(count)); }
    void Fail() { throw std::runtime_error("no picture"); }
    std::string Name;
};
struct Dialog : View
{
    using View::View;
    void OnUpdate() override { heard.push_back(Name + " updates its title"); }
};

void PlainFunction()
{
    heard.push_back("function");
}
}

TEST(Event, CallsListenersInTheirOrderAndForgetsThemByTheirKey)
{
    Dialog shop("shop"), map("map");
    Event<> changed;
    changed.Add(&shop, &View::OnUpdate);
    changed.Add(&map, [] { heard.push_back("closure"); });
    changed.Add(&PlainFunction);
    changed.Add(&map, &Dialog::OnUpdate);
    changed.Raise();
    EXPECT_THAT(Heard(), ElementsAre("shop updates its title", "closure", "function", "map updates its title"));

    changed.Remove(&shop, &Dialog::OnUpdate); // the same method, named through the other class
    changed.Remove(&PlainFunction);
    changed.Remove(&map, &View::Fail); // was never there
    changed.Raise();
    EXPECT_THAT(Heard(), ElementsAre("closure", "map updates its title"));
    changed.RemoveAll(&map);
    changed.Raise();
    EXPECT_THAT(Heard(), ElementsAre());
}

TEST(Event, TakesTheOverloadWithItsOwnArgumentsAndListenersWithFewer)
{
    View shop("shop");
    Event<int> counted;
    counted.Add(&shop, &View::Refresh);
    counted.Add(&shop, &View::OnUpdate);
    counted.Add(&shop, &View::OnUpdate); // twice is twice
    counted.Raise(7);
    EXPECT_THAT(Heard(), ElementsAre("shop refreshes 7", "shop updates", "shop updates"));
    counted.Remove(&shop, &View::OnUpdate); // takes both away
    counted.Remove(&shop, &View::Refresh);
    counted.Raise(8);
    EXPECT_THAT(Heard(), ElementsAre());
}

TEST(Event, LetsListenersComeAndGoWhileItIsRaised)
{
    View shop("shop");
    auto map = std::make_unique<View>("map"), quest = std::make_unique<View>("quest");
    Event<> changed;
    changed.Add(&shop, &View::Fail); // the others still run
    changed.Add(&shop,
                [&]
                {
                    changed.RemoveAll(&shop); // itself too: its closure lives until it returns
                    changed.Remove(map.get(), &View::OnUpdate);
                    quest.reset();
                    for (int i = 0; i < 50; ++i) changed.Add(&PlainFunction);
                    heard.push_back("changed by " + shop.Name);
                });
    changed.Add(map.get(), &View::OnUpdate);
    changed.Add(quest.get(), &View::OnUpdate);
    changed.Add(map.get(), [] { heard.push_back("last"); });
    changed.Raise();
    EXPECT_THAT(Heard(), ElementsAre("changed by shop", "last"));
    changed.Raise();
    EXPECT_EQ(Heard().size(), 51u);
}

TEST(Event, MayBeDestroyedByAListener)
{
    View shop("shop");
    auto changed = std::make_unique<Event<>>();
    changed->Add(&shop,
                 [&]
                 {
                     if (!changed) return;
                     changed->Raise(); // inside itself
                     changed.reset();
                     heard.push_back("gone");
                 });
    changed->Add(&shop, [&] { heard.push_back(changed ? "inner" : "never"); });
    int depth = 0;
    changed->Add(&shop, [&] { ++depth; });
    changed.reset();

    // The inner round ends the event: the outer one must notice.
    changed = std::make_unique<Event<>>();
    changed->Add(&shop,
                 [&]
                 {
                     if (++depth == 3) return changed.reset();
                     changed->Raise();
                 });
    changed->Add(&shop, [] { heard.push_back("never"); });
    changed->Raise();
    EXPECT_EQ(depth, 3);
    EXPECT_THAT(Heard(), ElementsAre());
}

TEST(Event, ForgetsOwnersThatAreGoneEvenIfNobodyRaisesIt)
{
    Event<> changed;
    for (int i = 0; i < 1000; ++i) changed.Add(std::make_unique<View>("brief").get(), &View::OnUpdate);
    EXPECT_LT(changed.Count(), 10u);
}
