/*
 * Passes a change of language on to the records: walks the objects of the game data and has the
 * description of each item, location or person localized. Objects of other kinds, or without a
 * description, are passed over.
 */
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
        if (DescriptionInfo* info = DescriptionOf(object)) info->Localize();
}

}
