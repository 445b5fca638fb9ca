#pragma once

#include "content/reading/Json.h"
#include "services/outside/PlayerBackend.h"

#include <optional>

namespace ThornwakeIsland
{

enum class GiftOutcome
{
    Given,
    Ends, // the commands that follow in the same gift aren't run
    Kept  // can't be given now: it is tried again later, with those that follow
};

// Something that a gift can do. Each feature has a table of its own, and src/game/GiftTables.cpp lists them.
struct GiftCommand
{
    const char* Name;
    GiftOutcome (*Run)(const Data::Json& parameters, const CatalogItem& gift);
    bool IsForgiving = false; // if it fails, the commands that follow are run all the same
    bool HasParameters = true;

    // For commands: reads a parameter that is a whole number, which has to be written as a text.
    static std::optional<int> WholeOf(const Data::Json& parameter);

    // … and ends the command with an error when something is missing.
    static void Need(bool isThere, const char* what);
};

}
