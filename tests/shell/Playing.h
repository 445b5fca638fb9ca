#pragma once

#include "engine/core/Stage.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace ThornwakeIsland
{

// The whole program on a device of its own: started, played, left, killed.
class Playing : public testing::Test
{
protected:
    Playing();

    // Until the island can be played, or a message stands on the loading screen. Answers what it says, or nothing.
    std::string Start();

    // Gives the first answer to all that stories ask, and closes the logbook.
    void AnswerStories();

    void Quit(); // as by closing the window
    void Kill() { stage.Restart(); }

    static int Stock(const std::string& item);
    static void SetStock(const std::string& item, float amount);

    std::vector<std::string> Saves(); // the files that hold games, also those that are set aside

    Engine::Stage stage;
};

}
