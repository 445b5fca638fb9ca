#pragma once

#include "rules/managers/LaborGain.h"
#include "rules/managers/LocationManager.h"

#include <memory>
#include <unordered_map>

namespace ThornwakeIsland::Logic
{

// Labour: people who produce for as long as they stay. While the game runs every tick pays what was made since the one before.
// The time away is paid at once when the game starts, and the player is told when it was long.
//
// The world's tracking record says up to when everything is paid, and what was reckoned but not yet given. It is saved with
// the world, so however a game ends, the next start pays each moment once.
class LaborManager : public LocationManager<Data::Labor>
{
public:
    static constexpr const char* ID = "Labor"; // under which ticks are booked
    static constexpr double SHOW_DIALOG_SECONDS_LIMIT = 600;

    static LaborManager* Instance() { return static_cast<LaborManager*>(LocationManager::Instance()); }

    LaborManager();

    // Lets people into all open workshops at any time, and makes known what is produced there. Closed ones send theirs home.
    static void Prepare();

    // Before each tick of the work engine: all labour is paid up to now.
    static void Tick();

    // To be run to its end before the first tick: waits for the game and for its clock, and pays the time away.
    Engine::Routine TriggerOfflineProduction();
    void PayTimeAway();

    // What the player is being told of; null before the time away was reckoned. It stays until the player has it.
    const std::shared_ptr<LaborGain>& Gain() const { return gain; }
    void OnAd(bool success); // the player has watched an ad for more, or not
    void OnComplete();       // the player has read it: gives the gain

    std::optional<Refusal> Refuse(Data::Labor* place, Data::Person* person) override;

    // Puts a place's next form where it was, with the people who work there.
    static void Upgrade(Data::Labor* from, Data::Labor* to);

private:
    void Forget();
    void DuringWork(Data::Labor* place, const People& people) override;
    void Store(const Data::Labor* place, const Data::ItemModifier& made);
    void NoteGains();

    std::shared_ptr<LaborGain> gain;
    std::unordered_map<const Data::Item*, double> owed; // what stocks were too large to notice
};

}
