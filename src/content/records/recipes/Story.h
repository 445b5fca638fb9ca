#pragma once

#include "content/records/recipes/Recipe.h"

namespace ThornwakeIsland
{
struct StoryPreview;
}

namespace ThornwakeIsland::Data
{

class Location;
class Person;

// A story that waits to be told, or is being told.
class Story : public Recipe
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Story");

    Text Telling; // the story as it went so far
    Data::Location* Location = nullptr;
    List<Person*> People = List<Person*>::Empty(); // whom it is about
    float Progress = 1;                            // stories are listed by it, smallest first
    bool IgnoreInterupt = false;                   // no other story may break in

    mutable std::shared_ptr<const StoryPreview> Preview; // what markers show of it; set by Stories.cpp, and never saved
};

}
