#pragma once

#include "content/records/RecordClasses.h"

#include <deque>
#include <memory>
#include <optional>
#include <vector>

namespace ThornwakeIsland::Data
{
class Base;
class Location;
}

namespace ThornwakeIsland
{

class LogbookViewItem;
class StoryChoice;

// One entry of the logbook. What it is follows from what it has, in this order: choices; an animation; a text, which the player
// says or hears; nothing, which is a bar between two stories. An empty text is a text.
struct LogbookData
{
    // --- In the file

    Text uid; // only of entries that were the last one when a game was saved
    Text imageId;
    Text personId;
    Text animationId;
    Engine::Text text; // with icons; of choices the one that was taken
    bool isPlayer = false;
    bool isSubBlock = false;
    bool isSeparator = false;
    Data::Location* location = nullptr; // where it was said; by its id

    // --- While the game runs

    bool loadedFromSave = false; // needs no animation
    std::optional<std::vector<std::shared_ptr<StoryChoice>>> choices;
    Data::Base* owner = nullptr; // of the page with the choices
    int type = 0;                // StoryPageType
    LogbookViewItem* viewItem = nullptr;
};

// From the oldest to the newest. Entries stay where they are when others follow.
using LogbookHistory = std::deque<LogbookData>;

}
