#pragma once

#include "engine/core/Stage.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace ThornwakeIsland
{

// The scene with all stories, played by a finger: whatever is hidden, covered or elsewhere can't be tapped.
class StoryScreen : public testing::Test
{
protected:
    StoryScreen();

    void Tell(const std::string& id); // from the shelf

    // Until something can be answered, or everything is over and the shelf is there again.
    void Wait();

    std::vector<std::string> Answers() const; // on the present page, as they are written
    void Answer(const std::string& words);
    bool IsFighting() const;
    bool IsOver() const; // the shelf is there

    Engine::Stage stage;
};

}
