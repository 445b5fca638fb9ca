#pragma once

#include "content/reading/StoryElement.h"

#include <memory>

namespace ThornwakeIsland::Data
{
class Base;
}

namespace ThornwakeIsland
{

class ChoiceHandler;
class StoryReader;
class StoryWriter;
struct StoryPage;

// Turns a <story> element into a page: its children become bubbles and choices, in their order.
namespace StoryPart
{

void Interpret(StoryReader& reader, StoryWriter& writer, ChoiceHandler& handler);

// Writes the page without ending it, for those who have no reader.
std::shared_ptr<StoryPage> Interpret(const StoryElement& target, StoryWriter& writer, ChoiceHandler& handler, Data::Base* owner);

}

}
