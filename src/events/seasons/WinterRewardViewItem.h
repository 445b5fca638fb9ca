#pragma once

#include "engine/core/Node.h"

namespace Engine
{
class Image;
class Label;
class RawImage;
struct Sprite;
}

namespace ThornwakeIsland
{
namespace Logic
{
struct WinterReward;
}

// A place of the Long Weald, with what there is for those who look after it. One that is still closed lies in the shade.
class WinterRewardViewItem : public Engine::Component
{
public:
    // Set by the template.
    Engine::Image* mapIconBorder = nullptr;
    Engine::RawImage* mapIcon = nullptr; // the map around the place
    Engine::Label *title = nullptr, *subtitle = nullptr;
    Engine::Image* rewardIcon = nullptr;
    Engine::Node* rewardCheck = nullptr; // it has come
    Engine::Sprite *borderOpen = nullptr, *borderCompleted = nullptr, *borderLocked = nullptr;

    void Init(const Logic::WinterReward& reward);
};

}
