#pragma once

#include <optional>
#include <string_view>
#include <vector>

namespace ThornwakeIsland
{
class Enemy;
}

namespace ThornwakeIsland::Data
{
class Location;
class Person;
class Story;
}

namespace ThornwakeIsland::Logic
{

// Starts stories of the content. A running story is a record of the game, at which somebody may look before it is told: the
// StoryManager has these functions, too, and tells what was started.
class Stories
{
public:
    using People = std::vector<Data::Person*>;

    // What a story remembers whose people have worked for it: it uses up nobody once more. One that waited is told in place of work.
    static constexpr const char* EARNED = "earned";

    // Null when no story is called so, or when it is running already. Those with less progress are told first.
    static Data::Story* CreateStory(std::string_view storyId, Data::Location* location, const People& people = {}, float progress = 1,
                                    bool ignoreInterupt = false, std::string_view context = {});
    static bool CreateStory(Data::Story* story, Data::Location* location, const People& people, float progress, bool ignoreInterupt,
                            std::string_view context);

    // Who has to be fought in a story, and whether it holds a garden. Markers and handles ask as often as they like.
    static std::optional<Enemy> GetEnemy(const Data::Story* story);
    static bool GetGarden(const Data::Story* story);
};

}
