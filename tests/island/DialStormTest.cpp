#include "support/Playing.h"

#include "engine/core/Random.h"
#include "rules/language/Gain.h"
#include "rules/managers/Dial.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/dials/AnyDialView.h"
#include "ui/dials/DialHandles.h"
#include "ui/game/Game.h"
#include "ui/views/GameMember.h"

#include <fmt/format.h>

using namespace ThornwakeIsland;
using namespace Engine;
using Logic::Dial;

// Somebody impatient presses the handles and the back key in any order, also while dials still move, looks at the camp, and
// comes back. Afterwards every dial opens and closes as if nothing had happened.
TEST_F(Playing, NoDialStaysHalfOpen)
{
    Start();
    Logic::Gain::Parse("<gain><unlock><all id='labor'/><all id='forage'/><all id='build'/></unlock></gain>", nullptr);
    AnswerStories();
    const Dial all[] = {Dial::Explore, Dial::Forage, Dial::Build, Dial::Labor};
    Random chance(7);
    PointerEvent pointer;
    std::string done;
    for (int round = 0; round < 40; ++round)
    {
        done = "";
        for (int presses = chance.Range(2, 8); presses > 0; --presses)
        {
            int what = chance.Range(0, 6);
            if (what < 4)
                GameMember::DialAt(all[what])->OnHandleDown(pointer);
            else if (what == 4 && GameNavigation::Count())
                stage.Key(Key::Back);
            else if (what == 5)
                Game::CampViewEnabled() ? Game::ShowHandles() : Game::HideHandles();
            float wait = chance.Range(0.0f, 0.8f);
            done += fmt::format(" {} {:.2f}", what, wait);
            stage.Run(wait);
        }
        if (Game::CampViewEnabled()) Game::ShowHandles();
        stage.Run(2);
        while (GameNavigation::Count())
        {
            int open = GameNavigation::Count();
            stage.Key(Key::Back);
            stage.Run(2);
            ASSERT_LT(GameNavigation::Count(), open) << done;
        }
        for (Dial dial : all)
        {
            AnyDialView& view = *GameMember::DialAt(dial);
            ASSERT_FALSE(view.IsOpen()) << int(dial) << done;
            ASSERT_TRUE(stage.Sees(view.HandleView()->Object->Name)) << int(dial) << done;
        }
    }
}
