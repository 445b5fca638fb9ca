#include "content/records/game/CookBook.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Map.h"
#include "content/store/Collection.h"
#include "engine/core/Pool.h"
#include "engine/core/Stage.h"
#include "engine/draw/Image.h"
#include "hunt/HuntItemView.h"
#include "island/map/FriendItemView.h"
#include "rules/helpers/LockExtension.h"
#include "rules/hunt/HuntHome.h"
#include "scenes/Register.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace ThornwakeIsland;
using Data::Collection;

template<class Marker> static Marker& Put(Node& map, const char* kind, const Data::Slot& slot)
{
    Marker& marker = *Pool::Named("views").Spawn<Marker>(kind, &map);
    marker.Object->SetPosition({slot.PosX, slot.PosY});
    return marker;
}

// Friends' islands and hunts come to free places beside the others. Whoever taps the middle of a place's sign means that place.
TEST(MapSigns, AreNotHiddenByWhoeverComesToAFreePlace)
{
    RegisterScenes();
    Stage stage;
    stage.Load("gallery");
    Node& map = *stage.Find("gallery/page");
    std::vector<std::pair<const Data::Slot*, Vec2>> signs;
    for (const auto& [id, slot] : Collection::CookBook()->Map->FixedSlots)
        signs.emplace_back(slot, Put<ExploreView>(map, "ExploreView", *slot).image->Object->WorldPosition());
    auto expectFree = [&](const Node& area, const Data::Slot& slot)
    {
        for (const auto& [place, sign] : signs)
            EXPECT_FALSE(area.LocalRect().Contains(area.ToLocal(sign))) << place->Id.Value() << ", from " << slot.PosX << " " << -slot.PosY;
    };
    for (const auto& [id, slot] : Collection::CookBook()->Map->DynamicSlots)
        expectFree(*Put<FriendItemView>(map, "FriendItemView", *slot).Object->Find("reach"), *slot);

    for (auto* place : Collection::GetGroup<Data::Explore>("explore")) Logic::LockExtension::Unlock(place);
    std::vector<Data::Slot*> homes = Logic::HuntHome::FreePlaces();
    EXPECT_FALSE(homes.empty());
    for (const Data::Slot* slot : homes)
    {
        Node& tallest = *Put<HuntItemView>(map, "HuntItemView", *slot).enemyImage->Object;
        tallest.SetSize({64, 104});
        expectFree(tallest, *slot);
    }
}
