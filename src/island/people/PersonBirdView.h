#pragma once

#include "island/people/PersonView.h"

namespace Engine
{
struct Sprite;
}

namespace ThornwakeIsland
{

// The card of a bird. Its corners tell how rare it is.
class PersonBirdView : public PersonView
{
public:
    // Set by the template.
    Engine::Image* cornerTR = nullptr;
    Engine::Image* cornerBR = nullptr;
    Engine::Image* cornerBL = nullptr;
    Engine::Sprite *cornerEpicBig = nullptr, *cornerRareBig = nullptr, *cornerCommonBig = nullptr;
    Engine::Sprite *cornerEpicSmall = nullptr, *cornerRareSmall = nullptr, *cornerCommonSmall = nullptr;

    void Refresh() override;
};

}
