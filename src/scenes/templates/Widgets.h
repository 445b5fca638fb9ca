#pragma once

#include "engine/core/Maths.h"

namespace Engine
{
class Node;
}

namespace ThornwakeIsland
{

class ButtonToggle;
class CampViewReminderController;

// Makes those known that come from pools.
void RegisterWidgets();

// A button that stays on or off.
ButtonToggle& AddSwitch(Engine::Node& parent, const char* name, Engine::Vec2 place, Engine::Vec2 size);

CampViewReminderController& AddCampReminder(Engine::Node& parent, Engine::Vec2 place);

}
