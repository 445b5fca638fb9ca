#pragma once

#include "content/reading/Json.h"
#include "services/outside/PlayerBackend.h"

#include <optional>

namespace ThornwakeIsland
{

enum class GiftOutcome
{
    Given,
    Ends, // nothing that stands behind it is given
    Kept  // not now
};

// Something that a gift can do. Each feature has a table of its own, and src/game/GiftTables.cpp lists them.
struct GiftCommand
{
    const char* Name;
    GiftOutcome (*Run)(const Data::Json& parameters, const CatalogItem& gift);
    bool IsForgiving = false; // what stands behind it is given also when it fails
    bool HasParameters = true;

    // For those who run one: a parameter that is a number, which has to be written as a text.
    static std::optional<int> WholeOf(const Data::Json& parameter);

    // … and ends the gift with an error when something is missing.
    static void Need(bool isThere, const char* what);
};

}
