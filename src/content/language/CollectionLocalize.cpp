#include "content/language/Localization.h"
#include "content/records/DescriptionInfo.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Location.h"
#include "content/store/Collection.h"

namespace ThornwakeIsland::Data
{

static DescriptionInfo* DescriptionOf(Base* object)
{
    if (Item* item = As<Item>(object)) return item->DescriptionInfo;
    if (Location* place = As<Location>(object)) return place->DescriptionInfo;
    if (Person* person = As<Person>(object)) return person->DescriptionInfo;
    return nullptr;
}

void Collection::Localize()
{
    for (const auto& [id, object] : GameData()->Objects)
    {
        DescriptionInfo* info = DescriptionOf(object);
        if (!info) continue;
        if (info->TitleId > 0) info->Title = Localization::Get(info->TitleId);
        if (info->SubtitleId > 0) info->Subtitle = Localization::Get(info->SubtitleId);
        if (info->DescriptionId > 0) info->Description = Localization::Get(info->DescriptionId);
    }
}

}
