/*
 * Enlarges the designed size once, at the start, by the view's correction: 8 at 1.5 becomes 12, at
 * 0.8 it stays 8.
 */
#include "ui/text/TextResize.h"

#include "engine/letters/Label.h"
#include "ui/game/Game.h"

#include <algorithm>

namespace ThornwakeIsland
{

float TextResize::Fitting(float fontSize)
{
    return fontSize * std::max(Game::viewScaleCorrection(), 1.0f);
}

void TextResize::OnStart()
{
    Object->Get<Engine::Label>()->SetSize(Fitting(fontSize));
}

}
