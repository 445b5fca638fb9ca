#include "rules/places/ExploreFirst.h"

#include "content/language/Localization.h"
#include "content/records/DescriptionInfo.h"
#include "content/records/places/Location.h"
#include "content/store/Collection.h"

namespace ThornwakeIsland::Logic
{

std::string ExploreFirst(std::string_view place)
{
    constexpr int Words = 644;
    const auto* site = Data::Collection::GetObject<Data::Location>(place);
    return site && site->DescriptionInfo ? Localization::Format(Words, {site->DescriptionInfo->Title.View()}) : "";
}

}
