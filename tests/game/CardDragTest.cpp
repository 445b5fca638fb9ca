#include "support/Playing.h"

#include "content/store/Collection.h"
#include "engine/core/Random.h"
#include "engine/draw/Screen.h"
#include "game/CardDrag.h"
#include "island/people/PeopleView.h"
#include "island/people/PersonView.h"
#include "rules/installation/Installation.h"
#include "rules/language/Gain.h"
#include "save/SaveLoad.h"
#include "shell/DataLoader.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/dials/AnyDialView.h"
#include "ui/dials/DialHandles.h"
#include "ui/game/Game.h"
#include "ui/views/GameMember.h"

using namespace ThornwakeIsland;
using namespace Engine;

// A card that nobody takes flies on as it was thrown, and then home. It never jumps, however it was thrown.
TEST_F(Playing, AThrownCardFliesHome)
{
    Start();
    stage.Run(1);
    Random chance(7);
    for (int throws = 0; throws < 100; ++throws)
    {
        const Node& card = *GameMember::Find<PeopleView>()->CurrentView()->Object;
        Vec2 at = card.WorldPosition() + Vec2{0, 30};
        stage.Press(at);
        Vec2 way{chance.Range(-25.0f, 25.0f), chance.Range(-25.0f, 25.0f)};
        stage.Move(at + way, chance.Range(0.02f, 0.2f));
        stage.Release();
        Vec2 before = card.LocalPosition();
        for (int frames = 0; card.LocalPosition() != Vec2{}; ++frames)
        {
            ASSERT_LT(frames, 300);
            before = card.LocalPosition();
            stage.Step();
        }
        ASSERT_LE(before.Length(), 2) << "throw " << throws;
    }
}

// Whoever lays somebody on a handle means its place, whatever way the stack lies.
TEST_F(Playing, EachPointOfAHandleBelongsToItsDial)
{
    for (Vec2 pixels :
         {Vec2{720, 1280}, {1080, 1920}, {750, 1334}, {560, 960}, {800, 1280}, {1440, 2560}, {1080, 2400}, {1536, 2048}, {1920, 1080}})
    {
        Screen::SetWindow(pixels);
        Start();
        AnswerStories();
        Logic::Gain::Parse("<gain><unlock><one id='forage_driftwood'/><one id='labor_food_1'/><one id='build_campfire'/></unlock></gain>",
                           nullptr);
        stage.Run(3);
        CardDrag hand;
        hand.ListenTo(*GameMember::Find<PeopleView>());
        Vec2 stack = GameMember::Find<PeopleView>()->Object->WorldPosition();
        for (Logic::Dial dial : {Logic::Dial::Explore, Logic::Dial::Forage, Logic::Dial::Labor, Logic::Dial::Build})
        {
            const Node& handle = *GameMember::DialAt(dial)->HandleView()->Object;
            Rect area = handle.LocalRect();
            for (float x = 0.01f; x < 1; x += 0.14f)
                for (float y = 0.01f; y < 1; y += 0.14f)
                {
                    Vec2 point = handle.ToWorld({area.X + x * area.Width, area.Y + y * area.Height});
                    for (Vec2 middle : {point, point + Vec2{-30, 35}, point + Vec2{30, 35}}) // of the card, held there or at a lower corner
                    {
                        if ((middle - stack).Length() < CardDrag::dragThreshold) continue; // that is the stack's own
                        EXPECT_EQ(hand.DialAt(middle, point), dial) << pixels.X << " x " << pixels.Y << " at " << point.X << " " << point.Y;
                    }
                }
        }
        Quit();
    }
    Screen::SetWindow({720, 1280});
}

TEST_F(Playing, AnOpenDialClosesWhenAnotherGameComes)
{
    Start();
    AnswerStories();
    for (Logic::Dial dial : {Logic::Dial::Explore, Logic::Dial::Forage, Logic::Dial::Labor, Logic::Dial::Build})
        for (double seconds : {0.1, 2.0}) // while it opens, and open
        {
            AnyDialView& view = *GameMember::DialAt(dial);
            view.Open();
            stage.Run(seconds);
            DataLoader::Instance()->Load(Data::Installation::SaveLoad().DeepClone(Data::Collection::GameData()));
            stage.Run(2);
            EXPECT_FALSE(view.IsOpen()) << int(dial) << " after " << seconds;
            EXPECT_TRUE(Game::IsReady());
        }
}
