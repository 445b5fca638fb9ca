#pragma once

#include "engine/core/Event.h"
#include "engine/input/Handlers.h"

namespace ThornwakeIsland
{

class PersonView;

// A person's card is touched: the pointer, and the card.
using PersonInteractionEvent = Engine::Event<Engine::PointerEvent&, PersonView*>;

}
