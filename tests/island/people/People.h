#pragma once

#include "engine/core/Stage.h"
#include "island/people/PeopleView.h"
#include "support/Island.h"

namespace ThornwakeIsland
{

// The stack of cards on a screen of its own, with a small game whose people have work to go to.
class People : public Island
{
protected:
    People();

    // Another game, or a stored one, takes the place of the present one.
    void Begin(const std::string& save = {});

    static Data::Person* Who(const std::string& id);
    static void Send(const std::string& person, const std::string& place);
    static void CallHome(const std::string& place); // everybody who is there, in one go

    std::string Cards(); // who is in the stack, from the top card on
    void TakeTopCard();

    Engine::Stage stage;
    PeopleView* people = nullptr;

private:
    std::string content;
};

}
