#include "island/map/FriendItemView.h"

#include "engine/draw/RawImage.h"
#include "engine/draw/pictures/Texture.h"
#include "rules/helpers/SlotExtension.h"
#include "services/social/SocialManager.h"

namespace ThornwakeIsland
{

void FriendItemView::SetConnection(FriendConnection* person)
{
    if (person == connection) return;
    StopWaiting();
    connection = person;
    rawImage->Object->SetActive(false);
    SocialManager* network = SocialManager::Instance();
    if (!network || !person) return;
    if (person->image) return OnImageUpdated(*person);
    network->onImageLoad.Add(this, &FriendItemView::OnImageUpdated);
    network->LoadImage(*person);
}

void FriendItemView::OnImageUpdated(FriendConnection& person)
{
    if (&person != connection) return;
    StopWaiting();
    rawImage->Picture = person.image.get(); // the network keeps it
    rawImage->Object->SetActive(person.image != nullptr);
}

void FriendItemView::StopWaiting()
{
    if (SocialManager* network = SocialManager::Instance()) network->onImageLoad.RemoveAll(this);
}

void FriendItemView::Refresh()
{
    ExploreView::Refresh();
    Object->SetActive(Logic::SlotExtension::HasSlot(model));
}

void FriendItemView::Clear()
{
    SetConnection(nullptr);
    ExploreView::Clear();
}

}
