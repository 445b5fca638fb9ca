#pragma once

#include "rules/language/CheckInfo.h"

#include <string_view>

namespace ThornwakeIsland::Data
{
class Base;
class Want;
}

// Fires wants: when something has happened to an object, those that are listed under it get their chance.
namespace ThornwakeIsland::Logic::WantManager
{

// All checks run first, and what passes is spent, before the first gain is given. The origin is whom the rules speak of: a
// place, or a person who worked there. A gain that fails is logged and keeps no other from being given.
void TriggerWants(const Data::Base* trigger, Data::Base* origin);
void TriggerWants(std::string_view triggerId, Data::Base* origin);

// Runs the check of one want and spends one firing when it passes. The gain is up to the caller.
CheckInfo TriggerWant(Data::Want* want, Data::Base* origin);

}
