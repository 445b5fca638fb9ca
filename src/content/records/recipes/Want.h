#pragma once

#include "content/records/recipes/Recipe.h"

namespace ThornwakeIsland::Data
{

class Amount;

// A rule that waits for its moment: when one of its triggers happens and its check passes, its gain is given.
class Want : public Recipe
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Want");

    Data::Amount* Amount = nullptr; // how many more times it may fire
    int Version = 0;                // of the content that brought it
};

}
