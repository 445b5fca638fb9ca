#pragma once

#include "content/records/RecordClasses.h"

namespace ThornwakeIsland::Data
{

class Location;
class Person;

enum class AssignmentState : int32_t
{
    None,  // done, or nobody is there
    Queue, // people are there, and the work waits to start
    Working,
};

enum class AssignmentType : int32_t
{
    Duration,  // ends by itself
    Permanent, // labour, until the people are taken away
};

// The work of people at one place. The place and each of the people point at the same one.
class Assignment : public Engine::Record
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Assignment");

    AssignmentState State = AssignmentState::None;
    DateTime Start;
    DateTime End; // not set for permanent work
    Data::Location* Location = nullptr;
    List<Person*> People; // in the order they came
    AssignmentType Type = AssignmentType::Duration;
    double Progress = 0;                 // 0 to 1
    Table<Person*, DateTime> TimeStamps; // when each of them came
};

}
