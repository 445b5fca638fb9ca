#pragma once

#include "engine/core/Random.h"
#include "engine/core/Stage.h"

#include <gtest/gtest.h>

#include <memory>
#include <string>
#include <vector>

namespace ThornwakeIsland
{

class Fight;

// The whole program on a device of its own: started, played, left, killed.
class Playing : public testing::Test
{
protected:
    Playing();

    // Until the island can be played, or a message stands on the loading screen. Answers what it says, or nothing.
    std::string Start();

    // Gives the first answer to all that stories ask, and closes the logbook.
    void AnswerStories();

    // Gives any answer to all that stories ask, and wins their fights.
    void AnswerByLuck();

    static void SetOut(const char* place); // Ambrose does
    void SendTo(const char* place);        // … and is back at once

    void Visit(const char* place) // … and answers what is told then
    {
        SendTo(place);
        AnswerByLuck();
    }

    void Quit(); // as by closing the window
    void Kill() { stage.Restart(); }

    static int Stock(const std::string& item);
    static void SetStock(const std::string& item, float amount);

    void Shoot(const char* name); // a picture for whoever looks at them: in the folder that SHOTS names

    std::vector<std::string> Saves(); // the files that hold games, also those that are set aside

    // This game as the next version might save it: with a kind of places that this program doesn't know, as docs/saves.md allows.
    static std::string SaveOfNewerProgram();

    Engine::Stage stage;

private:
    bool AnswerOne();

    Engine::Random luck{1}; // that of the game begins anew with each start
    std::shared_ptr<Fight> fight;
    Engine::Trackable listener;
};

}
