#pragma once

#include "garden/board/pool/Poolable.h"
#include "rules/garden/GardenState.h"

namespace Engine
{
class Image;
}

namespace ThornwakeIsland::Gardens
{

// One cell of a piece: what will fall on the tile below it.
class GardenTileAddition : public Poolable
{
public:
    Engine::Image* icon = nullptr;
    Engine::Image* background = nullptr; // in the storages

    GardenTileAddition* Init(const GardenAddition& addition, bool smallIcon);
    const GardenAddition& Addition() const { return *addition; }
    void SetSmallIcon(bool isSmall);
    void Destroy() override;

private:
    void ShowIcon();

    const GardenAddition* addition = nullptr;
    bool smallIcon = false;
};

}
