#include "ui/widgets/Progress.h"

#include "engine/draw/Camera.h"

namespace ThornwakeIsland
{

void Progress::OnCreate()
{
    instance = this;
    full = target->Size();
}

void Progress::Animate(const Engine::SceneLoad& load)
{
    operation = load;
    camera->SetEnabled(true);
    OnFrame();
}

void Progress::OnFrame()
{
    if (!operation) return;
    target->SetSize({full.X * operation->Progress(), full.Y});
    if (!operation->IsDone()) return;
    operation.reset();
    camera->SetEnabled(false);
}

}
