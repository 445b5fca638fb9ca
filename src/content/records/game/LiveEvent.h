#pragma once

#include "content/records/RecordClasses.h"

namespace ThornwakeIsland::Data
{

enum class LiveEventState : int32_t
{
    None,
    Waiting,
    Active,
    Ended
};

// Where the player stands in one timed event.
class LiveEvent : public Engine::Record
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("LiveEvent");

    Text Name;
    LiveEventState State = LiveEventState::None;
    DateTime Start;
    DateTime End;
    bool _LegacyCompleted = false;
    bool SeenIntroStory = false;
    bool SeenOutroStory = false;
    Text Reset;  // the last value of "reset" in the remote settings that was followed: another one begins the event anew
    Text Before; // the value before that one, if the event had been introduced by then: a clock that is set back returns to it
};

}
