#include "rules/events/MailShip.h"

#include "content/records/places/Build.h"
#include "content/store/Collection.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/LockExtension.h"

namespace ThornwakeIsland::Logic
{

using Data::Collection;

bool MailShip::IsInBay()
{
    auto isTold = [](const char* story) { return Collection::GameData()->Stories.Get(story) != nullptr; };
    const auto* mail = Collection::GetObject<Data::Build>("build_mailsack");
    if (mail && !LockExtension::IsSealed(mail) && !BaseExtension::IsFull(mail->Amount)) return true;
    if (isTold("story_ship_leaves") || isTold("story_whole_list")) return true;

    const Data::Base* visit = Collection::GetObject("key_second_visit"); // turns when that story has been read
    return visit && !LockExtension::IsSealed(visit) && !LockExtension::IsOldEnough(visit, TimeSpan::FromDays(1));
}

}
