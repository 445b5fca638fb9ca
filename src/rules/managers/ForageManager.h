#pragma once

#include "rules/managers/LocationManager.h"

namespace ThornwakeIsland::Logic
{

// The work at forage spots. Most yield all their stock in the run that fills them. Others hand out single things, such as a
// tool or a pearl: who goes there takes one at once.
class ForageManager : public LocationManager<Data::Forage>
{
public:
    static ForageManager* Instance() { return static_cast<ForageManager*>(LocationManager::Instance()); }

    static constexpr const char* ADAMS_MEDICINE = "forage_adams_medicine";

    std::optional<Refusal> Refuse(Data::Forage* spot, Data::Person* person) override;
    void Assign(Data::Forage* spot, Data::Person* person) override;

    // Gives the first of them one of the things that lie there. Fights heal people with it, and show that themselves.
    void WorkConsume(Data::Forage* spot, const People& people, bool showEffectInCamp = true);

private:
    void DuringWork(Data::Forage* spot, const People& people) override;
    void WorkCollect(Data::Forage* spot, const People& people);
};

}
