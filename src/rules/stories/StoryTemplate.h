#pragma once

#include <pugixml.hpp>
#include <string>
#include <string_view>

namespace ThornwakeIsland::Data
{
class DescriptionInfo;
class Story;
}

namespace ThornwakeIsland
{

// Some stories of the content have places left to fill in: hunts and events put names, numbers and rewards there, and tell the whole
// or a part of it.
namespace StoryTemplate
{

// The document of a story or template, to be changed at will. It is empty when nothing is called so.
pugi::xml_document Read(std::string_view id);

// What an element says, in the player's language.
std::string TextOf(const pugi::xml_node& element);

// What stands for a text of the game within a value that is filled in. The player reads it in the language of that moment.
std::string Quote(int id);
std::string QuoteTitle(const Data::DescriptionInfo* object);
std::string QuoteText(const pugi::xml_node& element);

// Puts a value in the place of {name} in all texts below an element. Those of the language tables go on following the player's
// language.
void Fill(const pugi::xml_node& element, std::string_view name, std::string_view value);

// A <story> as one of its own, for StoryManager::CreateStory. Null when it is none.
Data::Story* Make(const pugi::xml_node& element, std::string_view id);

}

}
