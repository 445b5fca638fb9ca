#include "ui/views/AnyGroupView.h"

#include "engine/sound/Sound.h"
#include "ui/game/Game.h"

namespace ThornwakeIsland
{

void AnyGroupView::OnLateFrame()
{
    // A Refresh that is called meanwhile is done in the next frame.
    if (std::exchange(shouldRefresh, false)) OnStateChange();
}

void AnyGroupView::PlaySoundSelect()
{
    if (!Game::Instance() || Game::IsReady()) Engine::Sound::Play("select_item");
}

void AnyGroupView::PlaySoundComplete()
{
    Engine::Sound::Play("task_complete");
}

}
