#include "rules/events/LiveEvents.h"

#include "content/reading/Json.h"
#include "engine/core/Log.h"
#include "rules/settings/GlobalSettings.h"

#include <algorithm>

namespace ThornwakeIsland::Logic::LiveEvents
{

XmasLiveEvent Xmas;
HalloweenLiveEvent Halloween;
WinterLiveEvent Winter;
ChristmasLiveEvent Christmas;
ValentinesLiveEvent Valentines;

Engine::Event<const LiveEventTrigger&> OnUpdate;

const std::array<LiveEventTrigger*, 5>& All()
{
    static const std::array<LiveEventTrigger*, 5> all{&Xmas, &Halloween, &Winter, &Christmas, &Valentines};
    return all;
}

LiveEventTrigger* GetByName(std::string_view name)
{
    auto found = std::ranges::find(All(), name, [](const LiveEventTrigger* trigger) { return std::string_view(trigger->name); });
    return found == All().end() ? nullptr : *found;
}

bool IsSnowing()
{
    return Xmas.GetState() == Data::LiveEventState::Active || Winter.GetState() == Data::LiveEventState::Active;
}

// What can't be read changes nothing.
static void ReadCalendar()
{
    static std::string read;
    std::string calendar = GlobalSettings::GetString("liveEvents");
    if (calendar.empty() || calendar == read) return;
    read = std::move(calendar);
    const Data::Json document = Data::Json::Read(read);
    if (!document.IsObject()) return Engine::Log::Error("The calendar of the seasons can't be read");
    for (const Data::Json& line : document["events"].Items())
    {
        LiveEventSetting entry;
        if (!line.Into(entry)) continue;
        if (LiveEventTrigger* trigger = GetByName(entry.name))
            trigger->Load(entry);
        else
            Engine::Log::Warn("The calendar names a season that the island doesn't have: " + entry.name);
    }
}

void Update()
{
    ReadCalendar();
    Xmas.ReadRewards();
    for (LiveEventTrigger* trigger : All()) trigger->Refresh();
}

void Reward(std::string_view event, std::string_view reward, Data::Base* origin)
{
    for (LiveEventTrigger* trigger : All())
        if (std::string_view(trigger->name).find(event) != std::string_view::npos)
        {
            trigger->Reward(reward, origin);
            break;
        }
    Update();
}

}
