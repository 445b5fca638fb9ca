#pragma once

#include "content/records/Modifier.h"
#include "engine/core/Event.h"

#include <optional>

namespace ThornwakeIsland::Data
{
class Location;
}

// Work at a place that is finished for gems.
namespace ThornwakeIsland::WorkRush
{

// What it costs now to finish the work at a place at once; nothing without a place.
std::optional<Data::ItemModifier> PriceOf(const Data::Location* place);

// Pays that and has it done: the work ends at the next tick. The player asked for it on the card of the place, or on the handle
// that shows it.
void Finish(Data::Location* place, const Data::ItemModifier& price, bool isOnCard = false);

// The place, the price that was paid, and whether it was paid on the place's card.
extern Engine::Event<const Data::Location*, const Data::ItemModifier&, bool> OnFinish;

}
