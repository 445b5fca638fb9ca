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

// What it costs now; none without a place.
std::optional<Data::ItemModifier> PriceOf(const Data::Location* place);

// Pays that and has it done: the work ends at the next tick. The player asked for it on the card of the place, or on the handle
// that shows it.
void Finish(Data::Location* place, const Data::ItemModifier& price, bool isOnCard = false);

extern Engine::Event<const Data::Location*, const Data::ItemModifier&, bool> OnFinish; // with the same

}
