#pragma once

#include "engine/core/Node.h"

// When rows, columns and grids are laid out: once in the layout step of a frame, and only where something has changed.
namespace Engine::Layout
{

// Lays out this node and everything below it now, for a next line that needs sizes.
void Now(Node& node);

// What stands on this node needs another size than before, as a label with a new text does. Everything else is noticed
// without it: children that come, go, hide or change their size, and the fields of the layouts themselves.
void Mark(Node& node);

}
