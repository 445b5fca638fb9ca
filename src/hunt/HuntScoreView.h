#pragma once

#include "ui/views/BasicView.h"

#include <vector>

namespace Engine
{
class Image;
struct Sprite;
}

namespace ThornwakeIsland
{

// The fights of a hunt, a mark for each, beside the handle of the map. It slides away at all other places.
class HuntScoreView : public BasicView
{
public:
    // Set by the scene.
    Engine::Sprite *emptySprite = nullptr, *fullSprite = nullptr;
    std::vector<Engine::Image*> backgrounds;

    void SetTier(int tier); // the present fight, 1 to 3; 0: no hunt
    void Refresh() override;

private:
    int tier = 0;
};

}
