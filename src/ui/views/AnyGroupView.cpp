#include "ui/views/AnyGroupView.h"

#include "engine/sound/Sound.h"

namespace ThornwakeIsland
{

void AnyGroupView::OnLateFrame()
{
    // Whoever asks for it meanwhile has it done in the next frame.
    if (std::exchange(shouldRefresh, false)) OnStateChange();
}

void AnyGroupView::PlaySoundComplete()
{
    Engine::Sound::Play("task_complete");
}

}
