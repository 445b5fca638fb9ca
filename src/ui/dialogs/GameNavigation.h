#pragma once

#include "engine/core/Event.h"

namespace Engine
{
class Node;
}

// The one stack of all that the back key closes: dialogs, dials and popups. It closes nothing itself. Going back names a
// view, and the view that hears its own name closes and leaves the stack.
namespace ThornwakeIsland::GameNavigation
{

void Add(Engine::Node* view);      // one that is there already keeps its place
void AddSheet(Engine::Node* view); // one that lies above all dialogs, also above those that open later
void Remove(Engine::Node* view);
int Count();             // how many are open
Engine::Node* Highest(); // which of them the back key closes; or null

// Tells all views that this one has to close, whether it is on the stack or not. Without a view, as for the back
// key, it is the highest one. When nothing is open, onBack hands over null, which ends the game.
void Back(Engine::Node* view = nullptr);

// For a view that can't be closed now: tells the player to wait.
void Blocked();

void CloseSheets(); // for a dialog that has to be answered first

void Unload();  // another game comes: nothing is open any more
void Destroy(); // the scene ends: forgets the listeners of onBack, too

extern Engine::Event<Engine::Node*> onBack;

}
