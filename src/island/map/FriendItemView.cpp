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
    if (!person) return;
    if (person->image) return OnImageUpdated(*person);
    if (SocialManager* network = SocialManager::Instance())
    {
        network->onImageLoad.Add(this, &FriendItemView::OnImageUpdated);
        network->LoadImage(*person);
    }
}

void FriendItemView::OnImageUpdated(FriendConnection& person)
{
    if (&person != connection) return;
    StopWaiting();
    picture = person.image;
    rawImage->Picture = picture.get();
    rawImage->Object->SetActive(picture != nullptr);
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
