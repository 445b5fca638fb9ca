#include "support/Castaways.h"

#include "content/records/Assignment.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "content/records/places/Labor.h"
#include "content/store/Collection.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/shop/ShopManager.h"
#include "rules/work/Hourglass.h"

#include <algorithm>
#include <cstring>
#include <fmt/format.h>
#include <fmt/ranges.h>

namespace ThornwakeIsland
{

using namespace Logic;
using Data::Collection;

Castaways::Castaways()
{
    Open(Shipped());
}

void Castaways::Open(const std::string& shipped, const std::string& save, bool isUpgrade)
{
    content = shipped;
    managers.emplace();
    Start(content, save, isUpgrade);
    ShopManager::Load();
    managers->Build.Load();
    LookAround();
    Work::InitLabor();
    managers->Labor.PayTimeAway();
}

void Castaways::Quit()
{
    home.clear();
    managers.reset();
}

void Castaways::Restart(TimeSpan away, bool isUpgrade)
{
    std::string save = Save();
    Quit();
    Wait(away);
    Open(content, save, isUpgrade);
}

void Castaways::Reopen(const std::string& save)
{
    Quit();
    orders.clear();
    Open(content, save);
}

void Castaways::LookAround()
{
    ExploreManager::Prepare();
    LaborManager::Prepare();
    managers->Build.Restock();
}

Data::Person* Castaways::Who(std::string_view name)
{
    std::string id(name);
    return Collection::GetObject<Data::Person>(id.starts_with("person_") ? id : "person_" + id);
}

template<class T> static bool SendTo(Data::Base* place, Data::Person* person)
{
    auto* manager = LocationManager<T>::Instance();
    auto* own = As<T>(place);
    if (!own || !manager->CanAssign(own, person)) return false;
    if (person->Assignment) Work::Remove(person->Assignment->Location, person);
    manager->Assign(own, person);
    return true;
}

bool Castaways::Send(Data::Person* person, std::string_view id)
{
    Data::Base* place = Collection::GetObject(id);
    return place && !LockExtension::IsLocked(place) &&
           (SendTo<Data::Explore>(place, person) || SendTo<Data::Forage>(place, person) || SendTo<Data::Build>(place, person) ||
            SendTo<Data::Labor>(place, person));
}

void Castaways::FollowOrders()
{
    for (const auto& [name, places] : orders)
    {
        Data::Person* person = Who(name);
        if (!PersonExtension::IsAvailable(person) || PersonExtension::IsDead(person)) continue;
        Data::Location* seat = person->Assignment ? person->Assignment->Location : nullptr;
        if (seat ? !Is<Data::Labor>(seat) : home.insert(person).second) continue; // who has just come home rests for a tick
        for (const std::string& place : places)
            if ((seat && seat->Id == place) || Send(person, place)) break;
        if (person->Assignment) home.erase(person);
    }
}

void Castaways::Tick(double seconds)
{
    LookAround();
    FollowOrders();
    auto isIdle = [](Data::Person* person) { return PersonExtension::IsAvailable(person) && PersonExtension::IsAssignable(person); };
    if (std::ranges::none_of(Collection::GetGroup<Data::Person>("person"), isIdle)) Work::SendAll();
    Wait(TimeSpan::FromSeconds(seconds));
    Work::Tick();
    TellStories();
    AfterTick();
}

void Castaways::PlayFor(double minutes, double secondsPerTick)
{
    for (double played = 0; played < minutes * 60; played += secondsPerTick) Tick(secondsPerTick);
}

bool Castaways::HasComeAbout(std::string_view what, const std::string& id)
{
    if (what == "time") return Data::Hourglass::Duration().TotalMinutes() >= std::stod(id);
    Data::Base* object = Collection::GetObject(id);
    if (what == "open") return !LockExtension::IsSealed(object);
    if (what == "healing") return PersonExtension::IsHealing(As<Data::Person>(object));
    if (what == "begun") return As<Data::Location>(object)->Amount->Sequence > 0;
    if (what == "taken") return BaseExtension::IsEmpty(As<Data::Forage>(object)->ItemAmount);
    auto* site = As<Data::Explore>(object);
    return BaseExtension::IsFull(site ? site->Discover->Amount : As<Data::Location>(object)->Amount);
}

bool Castaways::PlayUntil(std::string_view event)
{
    size_t space = event.find(' ');
    std::string id(event.substr(space + 1));
    for (int seconds = 0; seconds < 3600; ++seconds)
    {
        if (HasComeAbout(event.substr(0, space), id)) return true;
        Tick();
    }
    return false;
}

float Castaways::Stock(std::string_view item)
{
    return Collection::GetObject<Data::Item>(item)->Amount->Current();
}

std::string Castaways::Stocks()
{
    std::vector<int> stocks;
    for (const char* id : {"resource_food", "resource_wood", "resource_rope", "resource_stone", "resource_gem"})
        stocks.push_back(ItemExtension::Available(Collection::GetObject<Data::Item>(id)));
    return fmt::format("{}", fmt::join(stocks, " / "));
}

std::string Castaways::Opened()
{
    std::string opened;
    std::set<std::string> before = std::exchange(open, {});
    for (const char* group : {"person", "explore", "forage", "build", "labor"})
        for (const Data::Base* object : Collection::GetGroup<Data::Base>(group))
            if (object->Generated.IsEmpty() && !LockExtension::IsLocked(object) && open.insert(object->Id.Value()).second &&
                !before.contains(object->Id.Value()))
                opened += object->Id.Value() + " ";
    return opened;
}

std::string Castaways::Whereabouts()
{
    std::string people;
    for (const Data::Person* person : Collection::GetGroup<Data::Person>("person"))
        if (PersonExtension::IsAvailable(person))
            people += (person->Id.Value().starts_with("person_") ? person->Id.Value().substr(std::strlen("person_")) : person->Id.Value()) +
                      (person->Assignment ? ">" + person->Assignment->Location->Id.Value() : "") + " ";
    return people;
}

std::string Castaways::DescribeWork()
{
    std::string lines;
    for (const Data::Assignment* work : Collection::Assignments())
    {
        std::vector<std::string> people;
        for (const Data::Person* person : work->People) people.push_back(person->Id.Value());
        std::ranges::sort(people);
        lines += fmt::format("{} {} {}", work->Location->Id.Value(), int(work->State), fmt::join(people, " "));
        if (work->Type == Data::AssignmentType::Duration) lines += fmt::format(" {} to {}", work->Start.Ticks, work->End.Ticks);
        lines += "\n";
    }
    return lines;
}

}
