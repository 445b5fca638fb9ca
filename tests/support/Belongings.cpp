#include "support/Belongings.h"

#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Explore.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/LockExtension.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Logic;

Belongings ListBelongings(const Data::GameData& game)
{
    Belongings all;
    for (const auto& [id, object] : game.Objects)
    {
        auto note = [&](const std::string& what, float value) { all[id.Value() + " " + what] = value; };
        auto noteProgress = [&](const std::string& what, const Data::Amount* amount)
        {
            if (amount && !amount->Unlimited) note(what, BaseExtension::Progress(amount));
        };
        note("open", !LockExtension::IsLocked(object));
        if (auto* item = As<Data::Item>(object)) note("stock", item->Amount->Current());
        if (auto* place = As<Data::Location>(object)) noteProgress("work", place->Amount);
        if (auto* site = As<Data::Explore>(object); site && site->Discover) noteProgress("found", site->Discover->Amount);
        if (auto* person = As<Data::Person>(object))
            for (const Data::Skill* skill : person->Skills) note(fmt::format("skill {}", int(skill->Type)), skill->Current());
    }
    return all;
}

}
