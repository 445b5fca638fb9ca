#pragma once

#include "engine/core/Node.h"

namespace Engine
{
class Button;
class Graphic;
}

namespace ThornwakeIsland
{

// Reminds a player who has sent everybody to work that there is a camp to look at. Not before the tutorial is over.
class CampViewReminderController : public Engine::Component
{
public:
    Engine::Graphic* graphic = nullptr;
    Engine::Button* button = nullptr;

    void ShowReminder();
    void HideReminder();
    void MoveDown(); // the camp is shown: no reminder until MoveUp
    void MoveUp();

    void OnStart() override;

private:
    Engine::Routine WaitForTutorial();
    void Enable(bool on);
    void Fade(float alpha);

    bool down = false;
};

}
