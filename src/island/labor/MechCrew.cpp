#include "island/labor/MechCrew.h"

#include "content/records/Assignment.h"
#include "content/records/people/Mech.h"
#include "content/records/places/Labor.h"
#include "content/store/Collection.h"
#include "rules/helpers/PersonExtension.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using namespace Logic;

Data::Mech* MechOf(const Data::Labor* place)
{
    constexpr std::string_view Prefix = "labor_";
    std::string_view id = place ? place->Id.View() : "";
    return id.starts_with(Prefix) ? Data::Collection::GetObject<Data::Mech>(id.substr(Prefix.size())) : nullptr;
}

void EnterMech(const Data::Labor* place)
{
    Data::Mech* mech = MechOf(place);
    if (mech && place->Assignment) PersonExtension::Enter(mech, place->Assignment->People.Items());
    GameMember::Redraw(Place::LaborView);
}

void ExitMech(const Data::Labor* place)
{
    if (Data::Mech* mech = MechOf(place)) PersonExtension::Exit(mech);
    GameMember::Redraw(Place::LaborView);
}

}
