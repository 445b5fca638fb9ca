#pragma once

#include "engine/core/Node.h"

namespace ThornwakeIsland
{

// The place of the platform's account for games among the settings. As nobody can log in there, it hides itself.
class GameServicesButton : public Engine::Component
{
public:
    void OnCreate() override { Object->SetActive(false); }
};

}
