#pragma once

#include "content/reading/EnumNames.h"
#include "content/reading/StoryElement.h"
#include "content/records/IconInfo.h"
#include "engine/core/Event.h"

#include <memory>
#include <string_view>

namespace ThornwakeIsland
{

class ChoiceHandler;
class StoryReader;
class StoryWriter;

enum class GardenType
{
    Normal,
    Winter
};

}
template<> inline constexpr std::string_view ThornwakeIsland::Data::EnumNames<ThornwakeIsland::GardenType> = "Normal Winter";
namespace ThornwakeIsland
{

// A garden puzzle inside a story. The winter garden plays it, keeps its state here, and tells when it is over: the story then
// goes on with its win or its lose branch.
class Garden
{
public:
    static inline Engine::Event<const std::shared_ptr<Garden>&> onGardenStart;

    explicit Garden(const StoryElement& telling); // throws ContentError when it lacks its picture or its type

    GardenType Type = GardenType::Normal;
    Data::IconInfo IconInfo;
    Text GroupId; // of its levels

    static void Interpret(StoryReader& reader, StoryWriter& writer, ChoiceHandler& handler);

    const Text& Start() const { return data; } // where the puzzle was left; absent for a new one
    void Save(std::string_view state);
    bool LevelComplete(std::string_view state, bool lastLevel);
    bool End(std::string_view state, bool skipRead); // the player leaves

private:
    Engine::Ref<StoryReader> storyReader; // gone with its story
    StoryElement telling, win, lose;
    Text data;
};

}
