#include "rules/shop/ValuePackSettings.h"

#include "content/store/Collection.h"
#include "rules/work/Hourglass.h"

namespace ThornwakeIsland
{

using Data::Collection;
using Engine::DateTime;

static constexpr const char* Pattern = "MM/dd/yyyy HH:mm:ss";

void ValuePackSettings::ReadSettings()
{
    isDiscounted = true;
    isBought = Collection::TryGetInt(name + "IsBought") == 1;
    isOld = Collection::TryGetInt(name + "IsOld").value_or(0) > 0;
    std::optional<Text> time = Collection::TryGetString(name + "StartTime");
    start = DateTime::Read(time ? time->View() : "", Pattern).value_or(Data::Hourglass::ProjectedNow());
}

void ValuePackSettings::WriteSettings() const
{
    Collection::TrySetInt(name + "IsBought", isBought);
    Collection::TrySetInt(name + "IsOld", isOld);
    Collection::TrySetString(name + "StartTime", start.Write(Pattern));
}

void ValuePackSettings::UpdateDiscount()
{
    DateTime now = Data::Hourglass::ProjectedNow();
    if (hasDiscount) isDiscounted = !isBought && start <= now && now <= end;
}

}
