#pragma once

#include "app/Answers.h"
#include "app/Orders.h"
#include "engine/core/Node.h"

namespace ThornwakeIsland
{

namespace Data
{
class Location;
class Person;
}

// Somebody who plays with one finger, by what the screen shows. Scripts say who should work where and what stories are
// answered; from then on the player does so, as long as the game runs.
class Player : public Engine::Component
{
public:
    void Order(std::string_view text) { orders.Add(text); }

    // At pages for which no answer was given, the buttons are tried in turn.
    void Answer(std::string_view text) { answers.Add(text); }

    void OnStart() override { Run(Play()); }

private:
    Engine::Routine Play();
    void Count(const Data::Person* person, const Data::Location* place); // attempts that didn't get them there
    Engine::Routine AnswerStory();
    Engine::Routine Send(Data::Person* person, Data::Location* place);
    Engine::Routine CallBack(Data::Person* person, Data::Location* place);
    Engine::Routine Choose(Data::Location* place); // brings it into the handle of its dial
    Engine::Routine Pick(Data::Person* person);    // brings their card to the top

    // A finger. Nothing happens when something covers the node, or it isn't on the screen.
    Engine::Routine Tap(Engine::Ref<Engine::Node> node);
    Engine::Routine Drag(Engine::Ref<Engine::Node> node, Engine::Vec2 way);

    Orders orders;
    Answers answers;
    std::map<std::string, int> attempts; // in vain, to get this person to a place
    size_t tries = 0;                    // at pages for which no answer was given
};

}
