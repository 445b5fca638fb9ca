#pragma once

namespace ThornwakeIsland::Data
{
class Person;
}

// People who are made while the game runs.
namespace ThornwakeIsland::Logic::PersonHelper
{

// A robot of bamboo that is good at everything, and falls apart after its third piece of work. It joins the game.
Data::Person* GenerateConsumablePerson();

}
