/*
 * Writes a change as one line of text, in the order current, max, min.
 */
#include "content/records/Amount.h"

#include <fmt/format.h>

namespace ThornwakeIsland::Data
{

std::string Change::ToString() const
{
    return fmt::format("[ChangeParticle: Current={}, Max={}, Min={}]", Current, Max, Min);
}

}
