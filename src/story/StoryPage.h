#pragma once

#include <memory>
#include <string>
#include <vector>

namespace ThornwakeIsland::Data
{
class Base;
}

namespace ThornwakeIsland
{

class StoryChoice;

// One bubble of a page: text, a picture, or both. Icon codes in the text aren't replaced yet.
struct StoryBlock
{
    bool hasImage = false;     // `id` names an icon
    bool hasPerson = false;    // … a person
    bool hasAnimation = false; // … an animation
    bool hasText = false;
    bool hasSeparator = false;
    std::string text{};
    std::string id{};
    bool isTextBlock = false; // text and picture belong together

    static constexpr const char* ToString() { return "[StoryBlock]"; } // for the log
};

namespace StoryPageType
{
enum : int
{
    None = 0,
    Choice = 1,  // offers its choices
    PartShop = 2 // sells the parts of the place where it is told
};
}

// What is shown at once: some bubbles, and the answers that the player has.
struct StoryPage
{
    Data::Base* Owner = nullptr; // the running story, or what else the page belongs to
    int Type = StoryPageType::Choice;
    std::vector<StoryBlock> Blocks;
    std::vector<std::shared_ptr<StoryChoice>> Choices;
};

}
