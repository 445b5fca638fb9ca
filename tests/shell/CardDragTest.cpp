#include "Playing.h"

#include "engine/core/Random.h"
#include "island/people/PeopleView.h"
#include "island/people/PersonView.h"
#include "shell/game/Game.h"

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
        const Node& card = *Game::PeopleView()->CurrentView()->Object;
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
