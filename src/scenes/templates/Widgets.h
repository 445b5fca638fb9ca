#pragma once

#include "engine/core/Maths.h"

namespace Engine
{
class Node;
}

namespace ThornwakeIsland
{

class BuildTabView;
class ButtonToggle;
class CampViewReminderController;
class CounterView;
class PeopleButton;
class ResourceListView;

// A button that stays on or off.
ButtonToggle& AddSwitch(Engine::Node& parent, const char* name, Engine::Vec2 place, Engine::Vec2 size);

// A badge over the upper right corner of a button.
CounterView& AddCounter(Engine::Node& button);

// Hides a button until the tutorial lets players open that.
void AddGate(Engine::Node& button, const char* id);

// One of a row of tabs: an icon, beside which its name unfolds while it is the chosen one. The row has a toggle group.
inline constexpr float TabHeight = 30;
BuildTabView& AddTab(Engine::Node& row, int text, const char* icon);

// What the player has of everything, along the upper edge.
ResourceListView& AddResourceBar(Engine::Node& screen);

PeopleButton& AddPeopleButton(Engine::Node& parent, Engine::Vec2 place);

CampViewReminderController& AddCampReminder(Engine::Node& parent, Engine::Vec2 place);

}
