#include "content/records/game/CookBook.h"

#include "content/records/places/Camp.h"
#include "content/records/places/Map.h"

namespace ThornwakeIsland::Data
{

CookBook::CookBook() : Map(New<Data::Map>()), Camp(New<Data::Camp>()) {}

}
