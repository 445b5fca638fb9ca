#include "content/records/game/World.h"
#include "content/records/places/Map.h"
#include "content/store/Collection.h"
#include "engine/core/Pool.h"
#include "engine/draw/pictures/Bitmap.h"
#include "engine/draw/pictures/Texture.h"
#include "island/map/FriendItemView.h"
#include "rules/helpers/SlotExtension.h"
#include "rules/places/ExploreHelper.h"
#include "scenes/Subjects.h"
#include "services/social/FriendConnection.h"

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;

// One that is still to be discovered, one with parts to be found, and one where all was found; the last is chosen.
static void ShowMarkers(Node& screen)
{
    Collection::World()->UseParts = true;
    float x = 40;
    for (const char* id : {"explore_beach", "explore_ridge", "explore_palms"})
    {
        auto* site = Collection::GetObject<Data::Explore>(id);
        if (x > 40 && !Logic::LocationExtension::IsSearch(site)) Logic::LocationExtension::ChangeFromDiscoverToSearch(site);
        if (x > 130) site->Search->Parts = List<Data::ItemAmount*>::Empty();

        auto* spot = New<Data::Slot>();
        spot->PosX = x;
        spot->PosY = -180;
        spot->SizeX = spot->SizeY = 32;
        ExploreView& marker = *Pool::Named("views").Spawn<ExploreView>("ExploreView", &screen);
        marker.Init();
        marker.SetModel(site);
        marker.SetSlot(spot);
        marker.SetSelected(x > 130);
        x += 90;
    }
}

// An island whose friend has left, one of a friend without a picture, and one with.
static void ShowFriends(Node& screen)
{
    static FriendConnection maud, cora; // of the network, which keeps them
    maud.face = "person_maud";
    cora.image = std::make_shared<PixelTexture>(Bitmap{1, 1, {0xf6, 0xc0, 0x92, 0xff}});
    auto* island = Collection::GetObject<Data::FriendExplore>("explore_social_1_cora");
    if (!island) island = Logic::ExploreHelper::GenerateFriendExplore("explore_social_1_cora");
    Logic::SlotExtension::SetOwner(Collection::CookBook()->Map->DynamicSlots.begin()->Value, island);
    float x = 40;
    for (FriendConnection* person : {static_cast<FriendConnection*>(nullptr), &maud, &cora})
    {
        FriendItemView& marker = *Pool::Named("views").Spawn<FriendItemView>("FriendItemView", &screen);
        marker.Init();
        marker.SetModel(island);
        marker.SetConnection(person);
        marker.Object->SetPosition({x, -180});
        x += 90;
    }
}

extern const Exhibit MapPages{.Pages = {
                                  {"ExploreView", &ShowMarkers},
                                  {"FriendItemView", &ShowFriends},
                              }};

}
