#include "game/tools/ResourceTester.h"

#include "content/records/Amount.h"
#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "rules/helpers/LockExtension.h"
#include "ui/views/GameMember.h"

#include <algorithm>

namespace ThornwakeIsland::ResourceTester
{

using Data::Collection;
using Data::Resource;

static void Set(Resource* resource, float stock)
{
    Logic::LockExtension::Unlock(resource);
    resource->Amount->RawCurrent = std::min(resource->Amount->Max, stock);
}

void Fill(std::string_view resourceId)
{
    if (auto* resource = Collection::GetObject<Resource>(resourceId)) Set(resource, 100'000);
    GameMember::Redraw(Place::ResourcesView);
}

static void SetAll(float stock)
{
    for (Resource* resource : Collection::GetGroup<Resource>("resource")) Set(resource, stock);
    GameMember::Redraw(Place::ResourcesView);
}

void FillAll()
{
    SetAll(100'000);
}

void EmptyAll()
{
    SetAll(0);
}

}
