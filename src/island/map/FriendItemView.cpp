#include "island/map/FriendItemView.h"

#include "content/store/Collection.h"
#include "engine/draw/Image.h"
#include "engine/draw/RawImage.h"
#include "engine/draw/pictures/Sprites.h"
#include "engine/draw/pictures/Texture.h"
#include "island/map/ExploreMapView.h"
#include "rules/helpers/SlotExtension.h"
#include "services/social/SocialManager.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using namespace Engine;

void FriendItemView::SetConnection(FriendConnection* person)
{
    if (person == connection) return;
    StopWaiting();
    connection = person;
    picture = person ? person->image : nullptr;
    ShowFace();
    SocialManager* network = SocialManager::instance.Get();
    if (!person || picture || !network) return;
    network->onImageLoad.Add(this, &FriendItemView::OnImageUpdated);
    network->LoadImage(*person);
}

void FriendItemView::OnImageUpdated(FriendConnection& person)
{
    if (&person != connection) return;
    StopWaiting();
    picture = person.image;
    ShowFace();
    if (ExploreMapView* map = GameMember::Find<ExploreMapView>(); map && map->CurrentView() == this)
        map->Focus(model); // the handle shows it, too
}

// The castaway's small face is drawn for the stamp; a picture is a little too high for it.
void FriendItemView::ShowFace()
{
    constexpr std::string_view Person = "person_";
    const Sprite* face = nullptr;
    if (connection && !picture && connection->face.starts_with(Person))
        face = Data::Collection::GetIcon("friend_" + connection->face.substr(Person.size()));
    rawImage->Object->SetActive(picture || face);
    rawImage->Picture = face ? face->Page : picture.get();
    rawImage->UvRect = face ? face->Uv : Rect{0, 0.05f, 1, 0.9f};
}

void FriendItemView::StopWaiting()
{
    if (SocialManager* network = SocialManager::instance.Get()) network->onImageLoad.RemoveAll(this);
}

void FriendItemView::Refresh()
{
    ExploreView::Refresh();
    Object->SetActive(Logic::SlotExtension::HasSlot(model));
    if (connection) image->Override = nullptr; // an empty stamp
}

void FriendItemView::Clear()
{
    SetConnection(nullptr);
    ExploreView::Clear();
}

}
