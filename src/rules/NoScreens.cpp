#include "rules/Show.h"

// For programs without screens: nobody shows anything, and everybody may go everywhere.
namespace ThornwakeIsland::Show
{

void Stocks() {}
void People() {}
void Places(Logic::Dial) {}
void Changed(const std::vector<Data::Base*>&) {}
void PartsInUse() {}
void Camp() {}
void Buildings() {}
void CloseDials() {}
void Discovery(Data::Base*, const Data::Base*) {}
void WorkDone(const Data::Location*) {}
void Built(Data::Build*) {}
void Gathered(Data::Forage*, Data::Item*) {}
void Potion() {}
void Card(Data::Person*) {}
void Refused(const Logic::Refusal&) {}
void Resting(const Data::Person*, Engine::TimeSpan) {}
void Unfolded(Data::Person*) {}
void NoRoom(const Delivery&) {}
void Missing(const std::shared_ptr<MissingInfo>&) {}
void AskForGems(std::function<int()>) {}
void Store(std::string_view) {}
void TimeAway(const std::shared_ptr<Logic::LaborGain>&, std::function<void()>) {}
bool MaySend(const Data::Location*, const Data::Person*)
{
    return true;
}

}
