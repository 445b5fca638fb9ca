#pragma once

#include "content/reading/Json.h"
#include "engine/core/values/DateTime.h"
#include "services/outside/PlayerBackend.h"

#include <string_view>

namespace ThornwakeIsland
{

// What the remote settings say on a day, where there is no server to write them: seasons come every year, pirates every week,
// and each day has its gift. When and what stands in assets/content/calendar.json; dates there are UTC, and without a year.
class Calendar
{
public:
    explicit Calendar(std::string_view json); // a damaged calendar is logged, and has no settings for any day

    KeyTexts At(Engine::DateTime utc) const;

private:
    Data::Json all;
};

}
