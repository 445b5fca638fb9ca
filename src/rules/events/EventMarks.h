#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

namespace ThornwakeIsland::Data
{
class Want;
}

// Some events begin anew, and tell their stories again. What belongs to one is marked in the content: <want event="halloween_timber">.
namespace ThornwakeIsland::Logic::EventMarks
{

// Of wants: the chapters of Halloween, then the return matches in its graveyard, and the ritual.
inline constexpr std::string_view Graveyard = "halloween_graveyard", Timber = "halloween_timber", Columns = "halloween_columns",
                                  Rematch = "halloween_rematch", Ritual = "halloween_ritual";
inline constexpr std::array OfWants = {Graveyard, Timber, Columns, Rematch, Ritual};

// Of stories: what is told in a visit to the damsel's isle.
inline constexpr std::string_view Damsel = "damsel";
inline constexpr std::array OfStories = {Damsel};

std::vector<Data::Want*> WantsOf(std::string_view event);
std::vector<std::string> StoriesOf(std::string_view event); // their ids

}
