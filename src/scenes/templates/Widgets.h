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
class CounterView;
class PeopleButton;
class ResourceListView;

// A button that stays on or off.
ButtonToggle& AddSwitch(Engine::Node& parent, const char* name, Engine::Vec2 place, Engine::Vec2 size);

// A badge over the upper right corner of a button.
CounterView& AddCounter(Engine::Node& button);

// What the player has of everything, along the upper edge.
ResourceListView& AddResourceBar(Engine::Node& screen);

PeopleButton& AddPeopleButton(Engine::Node& parent, Engine::Vec2 place);

CampViewReminderController& AddCampReminder(Engine::Node& parent, Engine::Vec2 place);

}
