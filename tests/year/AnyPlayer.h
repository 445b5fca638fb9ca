#pragma once

#include "engine/core/Random.h"
#include "engine/core/Stage.h"

#include <deque>
#include <map>
#include <string>

namespace ThornwakeIsland
{

namespace Data
{
class Person;
}

// Somebody who does by chance what a player can do: sends anybody anywhere, answers stories, fights, plays in the gardens, buys
// what is offered, and taps whatever is to be seen.
class AnyPlayer
{
public:
    AnyPlayer(Engine::Stage& stage, Engine::Random& chance) : stage(stage), chance(chance) {}

    void Play(double seconds);
    std::string Stuck; // where it doesn't go on, whatever is done

    void Note(std::string what); // what happens now
    std::string LastSteps() const;
    std::map<std::string, int> Done; // how often what

private:
    void Act();
    void WatchStory(double seconds);
    bool AnswerQuestion(); // that stands before everything else
    bool Fight();
    bool AnswerStory();
    bool Garden();
    void SendEverybody();
    bool Send(Data::Person* person);
    void CallBack();
    void Shop();
    void TapAnything();
    bool Sometimes(float share) { return chance.Value() < share; }

    Engine::Stage& stage;
    Engine::Random& chance;
    std::deque<std::string> steps;
    const void* page = nullptr; // that was answered last
    int answers = 0;            // in vain, to it
    double silence = 0;         // seconds in which a story was there, and nothing to answer
};

}
