/*
 * Keeps an offer's bought and old marks and its start among the game's values, under keys that
 * begin with name, so name has to be set before ReadSettings or WriteSettings. UpdateDiscount
 * needs end as well, which isn't read here.
 */
#include "rules/shop/ValuePackSettings.h"

#include "content/store/Collection.h"
#include "rules/work/Hourglass.h"

#include <fmt/format.h>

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
    // A start that can't be read with Pattern becomes now.
    start = DateTime::Read(time ? time->View() : "", Pattern).value_or(Data::Hourglass::ProjectedNow());
}

void ValuePackSettings::WriteSettings() const
{
    Collection::TrySetInt(name + "IsBought", isBought);
    Collection::TrySetInt(name + "IsOld", isOld);
    Collection::TrySetString(name + "StartTime", start.Write(Pattern));
}

std::string ValuePackSettings::ToString() const
{
    auto word = [](bool value) { return value ? "True" : "False"; };
    // TotalHours keeps whole days in the hours, so a day and two hours shows as 26:00:00.
    return fmt::format("[ValuePackSettings]\nname : {}\nisBought : {}\nisDisplayed: {}\nstart : {}\nend : {}\nduration : {:02}:{:02}:{:02}",
                       name, word(isBought), word(isDiscounted), start.Write(Pattern), end.Write(Pattern), int(duration.TotalHours()),
                       duration.Minutes(), duration.Seconds());
}

void ValuePackSettings::UpdateDiscount()
{
    DateTime now = Data::Hourglass::ProjectedNow();
    // Both ends count. An offer without hasDiscount keeps the true that ReadSettings gave it.
    if (hasDiscount) isDiscounted = !isBought && start <= now && now <= end;
}

}
