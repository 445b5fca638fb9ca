#include "garden/BirdCageInfoView.h"

#include "engine/draw/pictures/Assets.h"

namespace ThornwakeIsland
{

void BirdCageInfoView::OnCreate()
{
    DialogView::OnCreate();
    instance = this;
}

void BirdCageInfoView::OnHideEnd()
{
    DialogView::OnHideEnd();
    Engine::Assets::ReleaseUnused(); // the garden's pictures
}

}
