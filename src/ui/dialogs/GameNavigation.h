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

void Add(Engine::Node* view); // one that is there already keeps its place
void Remove(Engine::Node* view);
int Count(); // how many are open

// Names this view, whether it is on the stack or not. Without one, as for the back key: the view that was opened last; and
// nobody when nothing is open, which ends the game.
void Back(Engine::Node* view = nullptr);

// What a view that can't be closed now does instead: tells the player to wait.
void Blocked();

void Unload();  // another game comes: nothing is open any more
void Destroy(); // the scene ends: nobody listens any more, either

extern Engine::Event<Engine::Node*> onBack;

}
