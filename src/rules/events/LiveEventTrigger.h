#pragma once

#include "content/records/game/LiveEvent.h"
#include "engine/core/values/DateTime.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace ThornwakeIsland::Data
{
class Base;
class Explore;
}

namespace ThornwakeIsland::Logic
{

// One line of the calendar: when a season announces itself, begins and ends, in UTC. A new `reset` begins it anew.
struct LiveEventSetting
{
    std::string name, init, start, end, reset; // dates as dd/MM/yyyy HH:mm:ss; one that can't be read is the earliest

    Engine::DateTime InitDate() const;
    Engine::DateTime StartDate() const;
    Engine::DateTime EndDate() const;

    std::string ToString() const; // for the log

    template<class Io> void Fields(Io& field)
    {
        field("name", name);
        field("init", init);
        field("start", start);
        field("end", end);
        field("reset", reset);
    }
};

// A season of the island. Whatever the calendar says, it is on only while the player has come far enough and the clock is right. It
// opens its places, tells how it begins, tells another story when it ends without success, and puts everything away again.
class LiveEventTrigger
{
public:
    struct Telling
    {
        const char *Story, *Place;
    };

    const char* name;                     // in the calendar, in rules and in saved games
    std::vector<const char*> locations{}; // places that only this season opens
    Telling intro{}, fail{};
    const char* unlockLocationId = "";  // the place that has to be found before the season can begin
    const char* displayLocationId = ""; // the place that has to be found before the map announces the season; "": none
    bool staysOpen = false;             // its places stay open when it is over

    explicit LiveEventTrigger(const char* name) : name(name) {}
    virtual ~LiveEventTrigger() = default;

    void Load(const LiveEventSetting& setting) { entry = setting; }

    // Looks at the clock and the game, and begins or ends the season if it is time. It may be called as often as one likes.
    void Refresh();

    Data::LiveEvent* Record() const; // how the player stands in it; null until the calendar has named it
    Data::LiveEventState GetState() const;

    bool IsAvailable() const; // announced, or on
    bool HasBegun() const;    // it is on, and the player has read how it began: until then nothing else speaks of it
    virtual bool IsActive() const { return GetState() == Data::LiveEventState::Active; }
    virtual bool IsComplete() const = 0; // the player has reached what it is about
    virtual bool HasConditions() const;
    virtual bool HasFogOfWar() const { return !IsComplete(); } // over its part of the map
    bool DisplayCondition() const;

    // By the calendar alone, also for those who have still to find something first.
    bool IsAnnounced() const;
    std::string GetConditionsText() const; // what the player has to do first, as a sentence

    virtual void Reward(std::string_view, Data::Base*) {} // a rule of the content hands the season something (see LiveEvents::Reward)

protected:
    virtual void OnEventActive();             // tells how it begins, once
    virtual void OnEventEnded();              // tells how it ended, once, where nothing was won
    virtual void OnReset(std::string_view) {} // the calendar begins it anew: notes that in the record
    virtual void UpdateState() = 0;           // opens or closes everything as the stored state has it

    void Blacklist(bool isClosed) const;                   // puts the season's places out of reach, or gives them back
    static void Decorate(const char* look, bool isActive); // dresses the camp and the map in the pictures that carry this look
    static bool Tell(const Telling& telling, bool ignoreInterupt = false); // false where there is no such place
    static bool Forget(const Telling& telling);                            // false when nobody has still to read it
    static bool IsFound(std::string_view place);
    void BeginAnew(std::string_view reset) const;
    bool IsIntroUnread() const; // it waits for its turn, or for an answer

private:
    void FollowReset();
    void SwitchState(Data::LiveEventState state);

    std::optional<LiveEventSetting> entry;
};

}
