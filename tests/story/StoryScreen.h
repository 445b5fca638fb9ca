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

    void Tell(const std::string& id);     // from the shelf
    void Write(const std::string& pages); // tells a story of the test's own, to Ambrose and Rufus at the reef

    // Until something can be answered, or everything is over and the shelf is there again.
    void Wait();

    std::vector<std::string> Answers() const; // on the present page, as they are written
    Engine::Node& Find(const std::string& answer) const;
    void Answer(const std::string& words) { stage.Tap(Find(words)); }
    bool IsFighting() const;
    bool IsOver() const; // the shelf is there

    Engine::Stage stage;
};

}
