#pragma once

#include "engine/core/Node.h"

// When rows, columns and grids are laid out: once in the layout step of a frame, and only where something has changed.
// Most changes are noticed by themselves.
namespace Engine::Layout
{

// Lays out this node and everything below it now, for a next line that needs sizes.
void Now(Node& node);

// The content of this node needs another size than before.
void Mark(Node& node);

}
