#include "ui/motion/AnimationSequence.h"

#include "engine/core/Stage.h"
#include "engine/draw/Image.h"
#include "scenes/templates/Effects.h"
#include "ui/effects/IconParticle.h"
#include "ui/widgets/IconView.h"

#include <gmock/gmock.h>

#include <stdexcept>

using namespace Engine;
using namespace ThornwakeIsland;
using testing::ElementsAre;

namespace
{

struct View : Component
{
    std::vector<std::string>* diary = nullptr;

    Routine Work(std::string name, float seconds)
    {
        diary->push_back(name + " begins");
        co_await Wait(seconds);
        diary->push_back(name + " ends");
    }

    Routine Fail()
    {
        co_await NextFrame();
        throw std::runtime_error("broken on purpose");
    }
};

class Flights : public testing::Test
{
protected:
    Stage stage;
    std::vector<std::string> diary;
    View *dial = nullptr, *map = nullptr;
    Node& root = stage.Add("root",
                           [this](Node& root)
                           {
                               AddEffects(root);
                               for (View** view : {&dial, &map})
                               {
                                   *view = &root.AddChild("view").Add<View>();
                                   (*view)->diary = &diary;
                               }
                               dial->Object->SetPosition({-100, -200});
                               map->Object->SetPosition({100, -200});
                           });

    size_t IconsInTheAir()
    {
        return std::ranges::count_if(root.AllBelow<IconParticle>(), [](IconParticle* icon) { return icon->image->Enabled(); });
    }
};

}

TEST_F(Flights, RoutinesOfOneViewFollowEachOtherAndOtherViewsDontWait)
{
    AnimationSequence::Add(dial, dial->Work("close", 1));
    AnimationSequence::Add(dial, dial->Work("refresh", 1));
    AnimationSequence::Add(map, map->Work("focus", 1.5f));
    stage.Run(3);
    EXPECT_THAT(diary, ElementsAre("close begins", "focus begins", "close ends", "refresh begins", "focus ends", "refresh ends"));
}

TEST_F(Flights, WhatBreaksOrLosesItsViewDoesntHoldUpTheQueue)
{
    AnimationSequence::Add(dial, dial->Fail());
    AnimationSequence::Add(dial, map->Work("never", 1));
    AnimationSequence::Add(dial, dial->Work("refresh", 0));
    map->Object->Destroy();
    stage.Run(0.5);
    EXPECT_THAT(diary, ElementsAre("refresh begins", "refresh ends"));
}

TEST_F(Flights, OneWaitsForItsTurn)
{
    AnimationSequence::Wait(dial, 1);
    AnimationSequence::Add(dial, dial->Work("late", 0));
    stage.Run(0.8);
    EXPECT_TRUE(diary.empty());
    stage.Run(0.4);
    EXPECT_THAT(diary, ElementsAre("late begins", "late ends"));
}

TEST_F(Flights, AnotherGameBeginsWithEmptyQueues)
{
    AnimationSequence::Add(dial, dial->Work("old", 1));
    AnimationSequence::Add(dial, dial->Work("older", 1));
    stage.Run(0.5);
    AnimationSequence::KillAll();
    AnimationSequence::Add(dial, dial->Work("new", 0.1f));
    stage.Run(3);
    EXPECT_THAT(diary, ElementsAre("old begins", "new begins", "new ends"));
}

TEST_F(Flights, IconsLeaveOneByOneAndLandWhetherOrNotTheirTargetLives)
{
    FlyingIcon gem("resource_gem");
    gem.Picture = Sprites::Get("icons_diamond");
    AnimationSequence::AnimateIcon(map, gem, dial->Object, map->Object, 5, 1, 0, true);
    AnimationSequence::Add(map, map->Work("refresh", 0));
    stage.Run(0.2);
    size_t early = IconsInTheAir();
    stage.Run(0.5);
    EXPECT_LT(early, 5u);
    EXPECT_EQ(IconsInTheAir(), 5u);
    EXPECT_TRUE(diary.empty()) << "the refresh waits for the flight";

    map->Object->Destroy();
    stage.Run(2);
    EXPECT_EQ(IconsInTheAir(), 0u);
    stage.Run(2);
    EXPECT_TRUE(root.AllBelow<IconParticle>().empty()) << "they are back in their pool";
}

TEST_F(Flights, AnIconMayFlyOnACurve)
{
    FlyingIcon gem("resource_gem");
    gem.Picture = Sprites::Get("icons_diamond");
    const Vec2 from{-100, -200}, to{100, -200};
    auto fly = [&]
    { AnimationSequence::Add(dial, AnimationSequence::AnimatePath(gem, from, to, 1, 0.5f, false), dial->Work("refresh", 0)); };
    fly();
    stage.Run(0.4);
    EXPECT_EQ(root.GetBelow<IconView>(), nullptr);
    stage.Run(0.6);
    const IconView* icon = root.GetBelow<IconView>();
    ASSERT_NE(icon, nullptr);
    EXPECT_GT(icon->Object->WorldPosition().Y, -100) << "it bends towards the middle";
    EXPECT_TRUE(diary.empty());
    stage.Run(0.7);
    EXPECT_EQ(root.GetBelow<IconView>(), nullptr);
    EXPECT_THAT(diary, ElementsAre("refresh begins", "refresh ends"));

    fly();
    stage.Run(0.8);
    AnimationSequence::KillAll();
    stage.Run(1);
    EXPECT_EQ(root.GetBelow<IconView>(), nullptr) << "it lands though the game has ended";
}
