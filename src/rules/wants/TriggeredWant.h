#pragma once

#include "rules/language/CheckInfo.h"

namespace ThornwakeIsland::Data
{
class Base;
class Want;
}

namespace ThornwakeIsland::Logic
{

// A want whose check has passed, and for whom: its gain is due.
struct TriggeredWant
{
    Data::Base* Origin = nullptr;
    Data::Want* Want = nullptr;
    Logic::CheckInfo CheckInfo;
};

}
