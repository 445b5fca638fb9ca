#include "rules/hunt/HuntHome.h"

#include "content/records/Amount.h"
#include "content/records/Duration.h"
#include "content/records/game/CookBook.h"
#include "content/records/people/Person.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Map.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/device/App.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/SlotExtension.h"
#include "rules/work/Work.h"

#include <cmath>

namespace ThornwakeIsland::Logic::HuntHome
{

using Data::Collection;

// Whether a householder there would stand before another place's sign, which hangs below its landmark, and take the touches that are
// meant for it.
static bool HidesSign(const Data::Slot* home)
{
    constexpr float Side = 58, Low = -20, High = 160; // from the home to the landmark; the tallest householder has 64 x 104
    auto isHidden = [=](const Data::Slot* place)
    {
        float above = place->PosY - home->PosY;
        return std::abs(place->PosX - home->PosX) < Side && above > Low && above < High;
    };
    const Data::Map* map = Collection::CookBook()->Map;
    for (const auto& [id, place] : map->FixedSlots)
        if (isHidden(place)) return true;
    for (const auto& [id, place] : map->DynamicSlots)
        if (place->Owner && isHidden(place)) return true;
    return false;
}

std::vector<Data::Slot*> FreePlaces()
{
    constexpr float Near = 150;
    std::vector<Data::Slot*> all;
    for (Data::Explore* place : Collection::GetGroup<Data::Explore>("explore"))
    {
        if (!place->Generated.IsEmpty() || LockExtension::IsLocked(place)) continue;
        const Data::Slot* slot = SlotExtension::GetSlotByOwnerId(place);
        if (!slot) continue;
        for (Data::Slot* free : SlotExtension::GetFreeSlotsAroundTarget(Collection::CookBook()->Map, slot, Near))
            if (!HidesSign(free)) all.push_back(free);
    }
    return all;
}

Data::HuntExplore* Make(std::string_view enemy)
{
    auto* home = New<Data::HuntExplore>();
    home->Id = "hunt_" + Engine::App::NewId();
    home->Group = "explore";
    home->Generated = "hunt";
    home->Type = Data::ExploreType::Hunt;
    home->Discover = New<Data::Discover>();
    home->Discover->Amount = New<Data::Amount>();
    home->Discover->Amount->Max = 15;
    home->Discover->Lock = New<Data::Lock>();
    home->Discover->Duration = New<Data::Duration>();
    home->Amount = home->Discover->Amount;
    home->Lock = home->Discover->Lock;
    home->Duration = New<Data::Duration>();
    if (auto* person = Collection::GetObject<Data::Person>(enemy)) home->DescriptionInfo = person->DescriptionInfo;
    home->IsNew = true;
    return home;
}

void Remove(Data::HuntExplore* home)
{
    Work::Cancel(home);
    if (!LockExtension::IsLocked(home)) LocationExtension::Lock(home);
    for (Data::Story* story : std::vector(home->Stories.begin(), home->Stories.end())) Collection::RemoveStory(story->Id.View());
    SlotExtension::Release(home);
    Collection::RemoveObject(home);
}

}
