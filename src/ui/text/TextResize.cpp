#include "ui/text/TextResize.h"

#include "engine/letters/Label.h"
#include "shell/game/Game.h"

namespace ThornwakeIsland
{

void TextResize::OnStart()
{
    Object->Get<Engine::Label>()->SetSize(fontSize * Game::viewScaleCorrection());
}

}
