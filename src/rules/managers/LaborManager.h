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
    static constexpr const char* ID = "Labor"; // the context under which the books of the economy note what was made
    static constexpr double SHOW_DIALOG_SECONDS_LIMIT = 600;

    static LaborManager* Instance() { return static_cast<LaborManager*>(LocationManager::Instance()); }

    LaborManager();

    // Opens the work at each workshop that isn't locked, and makes its product known. Workshops that have been locked send their
    // people home.
    static void Prepare();

    // Called before each tick of the work engine: notes that all labour is paid up to now. When the last tick is long ago, the machine has
    // slept with the game open, and that was time away.
    static void Tick();

    // Waits for the game and for its clock, and pays for the time in which nobody played. No tick may come before it has ended.
    Engine::Routine TriggerOfflineProduction();
    void PayTimeAway();

    // What was made while nobody played, as the player is told; null until that has been reckoned. It stays until the player has received
    // it.
    const std::shared_ptr<LaborGain>& Gain() const { return gain; }
    void OnAd(bool success); // whether the player has watched a postcard to the end, which brings more
    void OnComplete();       // the player has read it: gives the gain

    std::optional<Refusal> Refuse(Data::Labor* place, Data::Person* person) override;
    void Assign(Data::Labor* place, Data::Person* person) override;

    // Replaces a workshop by its next form. Its people go on working there.
    static void Upgrade(Data::Labor* from, Data::Labor* to);

private:
    void Forget();
    void DuringWork(Data::Labor* place, const People& people) override;
    void Store(const Data::Labor* place, const Data::ItemModifier& made);
    void NoteGains();

    std::shared_ptr<LaborGain> gain;
    // Fractions that are lost when they are added to a large stock: kept until they make a whole piece.
    std::unordered_map<const Data::Item*, double> owed;
};

}
